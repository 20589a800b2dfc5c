"""What stands among the bubbles and does something: bombs, arrows, coins,
covers, and the small marks that bubbles carry."""

from bubbles import EMBLEMS
from kit import RAMPS, SHINE, blend, embossed, picture, sphere, turned

RAINBOW = ("#FF5A78", "#FF9A3C", "#FFD93B", "#5FD46A", "#46B4FF", "#A66BFF")


def gold_ring():
    light, base, deep, ink = RAMPS["gold"]
    return f'''
<linearGradient id="gold" x1=".15" y1="0" x2=".85" y2="1">
<stop offset="0" stop-color="{light}"/>
<stop offset=".45" stop-color="{base}"/>
<stop offset="1" stop-color="{deep}"/>
</linearGradient>
<circle r="48" fill="{ink}"/>
<circle r="46.5" fill="url(#gold)"/>
'''


def rainbow_ring():
    slice = '<path d="M0 0L-23.250-40.250A46.500 46.500 0 0 1 23.250-40.250Z" fill="{}" transform="rotate({})"/>'
    return '<circle r="48" fill="#4B1F9E"/>' + "".join(slice.format(colour, 60 * i) for i, colour in enumerate(RAINBOW))


def orb(ring=gold_ring()):
    """What sets all bubbles that do something apart from those that only have a
    colour: night-blue glass in a ring."""
    return ring + '''
<radialGradient id="night" cx=".4" cy=".3" r=".75">
<stop offset="0" stop-color="#6F5BD0"/>
<stop offset=".55" stop-color="#35247E"/>
<stop offset="1" stop-color="#1B1050"/>
</radialGradient>
<circle r="40" fill="#1B1050"/>
<circle r="38" fill="url(#night)"/>
<radialGradient id="dusk" cx=".5" cy=".2" r=".8">
<stop offset=".78" stop-color="#B49CFF" stop-opacity="0"/>
<stop offset="1" stop-color="#B49CFF" stop-opacity=".8"/>
</radialGradient>
<circle r="37" fill="url(#dusk)"/>
'''


# The highlight of the smaller glass inside the ring.
ORB_SHINE = '<path d="M-31-9C-28-22-18-30-7-31C2-31 3-25-5-24C-15-22-21-16-23-8C-25-2-32-2-31-9Z" fill="#fff" fill-opacity=".75"/>'


def glowing(shape, colour, edge, width=8):
    """A symbol that shines from within the glass."""
    return f'''
<radialGradient id="glow">
<stop offset=".3" stop-color="{colour}" stop-opacity=".65"/>
<stop offset="1" stop-color="{colour}" stop-opacity="0"/>
</radialGradient>
<circle r="38" fill="url(#glow)"/>
<g stroke-linejoin="round">
<g fill="{edge}" stroke="{edge}" stroke-width="{width}">{shape}</g>
<g fill="{colour}" stroke="{colour}" stroke-width="1.5">{shape}</g>
</g>
'''


def boom():
    """Blows up the ring around it."""
    return f'''
<g id="fuse">
<path d="M22-30C25-42 34-45 38-38" fill="none" stroke="#6E4526" stroke-width="9" stroke-linecap="round"/>
<path d="M22-30C25-42 34-45 38-38" fill="none" stroke="#C98B55" stroke-width="5" stroke-linecap="round"/>
</g>
<g id="body"><g transform="translate(-3 5) scale(.89)">{sphere("night")}{SHINE}
<path d="M13-45L33-29L24-17L4-33Z" fill="#E08300" stroke="#8F4A00" stroke-width="4.5" stroke-linejoin="round"/>
<path d="M13-44L22-37L13-26L5-33Z" fill="#FFE07A"/>
</g></g>
<g id="spark"><g transform="translate(38 -37)">
<circle r="13" fill="#FF8B1F" fill-opacity=".5"/>
{turned('<path d="M-3.500-4L0-13L3.500-4Z" fill="#FFC02E"/>', 6)}
<circle r="5.500" fill="#FFFBE0"/>
</g></g>
'''


def horline():
    """Clears its row: two arrowheads race from a core to both sides."""
    head = '<path d="M20-14L36 0L20 14V5H9V-5H20Z"/>'
    return f'''
<g id="body">{orb()}{ORB_SHINE}</g>
<g id="arrows">{glowing(f'{head}<g transform="scale(-1 1)">{head}</g>', "#7CF3FF", "#0D4F9E")}</g>
<g id="core"><circle r="8" fill="#0D4F9E"/><circle r="5.5" fill="#fff"/></g>
'''


def chain_bomb():
    """Leaps from bubble to bubble."""
    bolt = '<path d="M6-27L-15 5H-3L-8 26L15-6H3L11-27Z"/>'
    return f'''
<g id="body">{orb()}{ORB_SHINE}</g>
<g id="bolt">{glowing(bolt, "#FFE14A", "#8A4300")}<path d="M5-25L-11 3H-5L9-25Z" fill="#fff" fill-opacity=".75"/></g>
'''


def hex_bomb():
    """Blasts along the six directions of the board."""
    arm = '<path d="M-2.5-9V-21H-7L0-33L7-21H2.5V-9Z"/>'
    return f'''
<g id="body">{orb()}{ORB_SHINE}</g>
<g id="arms"><g transform="rotate(30)">{glowing(turned(arm, 6), "#FF8E5E", "#8C1030", 6)}</g></g>
<g id="core"><circle r="10" fill="#8C1030"/><circle r="7.5" fill="#FFE9C2"/></g>
'''


def same_bomb():
    """Takes every bubble of the colour that hits it."""
    return f'''
<g id="ring">{rainbow_ring()}</g>
<g id="body">{orb("")}{ORB_SHINE}</g>
<g id="star"><g transform="translate(0 1) scale(.95)">{glowing(EMBLEMS["yellow"], "#FFFFFF", "#6A35D0")}</g></g>
'''


def elf_bomb():
    """A lantern with three fireflies that look for bubbles when it opens."""
    light, base, deep, ink = RAMPS["gold"]
    fly = '<circle r="13" fill="#FFF38A" fill-opacity=".35"/><circle r="7.5" fill="#FFE14A"/><circle cx="-2" cy="-2" r="3.5" fill="#fff"/>'
    places = (("elf1", -13, 3), ("elf2", 14, -3), ("elf3", 2, 19))
    flies = "".join(f'<g id="{name}"><g transform="translate({x} {y})">{fly}</g></g>' for name, x, y in places)
    return f'''
<g id="handle"><path d="M-15-31C-15-53 15-53 15-31" fill="none" stroke="{ink}" stroke-width="9"/>
<path d="M-15-31C-15-53 15-53 15-31" fill="none" stroke="{base}" stroke-width="4.5"/></g>
<g id="body">
<linearGradient id="lantern" x1="0" y1="0" x2=".6" y2="1">
<stop offset="0" stop-color="#5A49B8"/>
<stop offset="1" stop-color="#241660"/>
</linearGradient>
<path d="M-27-24H27C39-10 41 18 28 34H-28C-41 18-39-10-27-24Z" fill="url(#lantern)" stroke="{ink}" stroke-width="4"/>
</g>
{flies}
<g id="glass">
<path d="M-27-16C-35-4-35 12-29 24" fill="none" stroke="#fff" stroke-opacity=".65" stroke-width="6" stroke-linecap="round"/>
<rect x="-33" y="-34" width="66" height="15" rx="7" fill="{base}" stroke="{ink}" stroke-width="4"/>
<rect x="-27" y="-31" width="34" height="5" rx="2.5" fill="{light}"/>
<rect x="-35" y="30" width="70" height="15" rx="7" fill="{base}" stroke="{ink}" stroke-width="4"/>
<rect x="-29" y="33" width="36" height="5" rx="2.5" fill="{light}"/>
</g>
'''


def arrow_ring():
    """The ring that runs around the turning arrow."""
    mark = '<path d="M-6-39.500L0-46.500L6-39.500Z" fill="#FFF6C8"/>'
    return f'<g id="body">{orb()}{ORB_SHINE}</g><g id="marks">{turned(mark, 6)}</g>'


def arrow():
    """Points to the right; the board turns it."""
    shape = '<path d="M34 0L8-22V-9H-26V9H8V22Z"/>'
    return glowing(shape, "#8CFF9E", "#0B5F3A") + '<path d="M11-15L28 0H-23V-6H11Z" fill="#fff" fill-opacity=".6"/>'


def black_hole():
    """Swallows what touches it. The arms turn, the eye does not."""
    arm = '<path d="M0-12C14-18 30-14 44-2C36-30 10-42-8-34C2-32 6-22 0-12Z"/>'
    return f'''
<g id="disc">
<radialGradient id="disc1"><stop offset=".35" stop-color="#2A0F5E"/><stop offset=".8" stop-color="#5B2BB5"/><stop offset="1" stop-color="#5B2BB5" stop-opacity="0"/></radialGradient>
<circle r="50" fill="url(#disc1)"/></g>
<g id="arms"><g fill="#8E4DF0">{turned(arm, 4)}</g></g>
<g id="arms2"><g fill="#D9A3FF" transform="rotate(35) scale(.78)">{turned(arm, 4)}</g></g>
<g id="eye">
<circle r="21" fill="#F3D9FF"/>
<circle r="18" fill="#160735"/>
<circle cx="-6" cy="-6" r="3" fill="#fff" fill-opacity=".8"/></g>
'''


def gear():
    """Turns the six bubbles around it by one place: six teeth, one for each."""
    light, base, deep, ink = RAMPS["gold"]
    tooth = '<path d="M-13-30L-9-47H9L13-30Z"/>'
    return f'''
<linearGradient id="brass" gradientUnits="userSpaceOnUse" x1="-25" y1="-45" x2="25" y2="45">
<stop offset="0" stop-color="{light}"/><stop offset=".5" stop-color="{base}"/><stop offset="1" stop-color="{deep}"/>
</linearGradient>
<g fill="{ink}" stroke="{ink}" stroke-width="5" stroke-linejoin="round">{turned(tooth, 6)}<circle r="36"/></g>
<g fill="url(#brass)">{turned(tooth, 6)}<circle r="36"/></g>
<circle r="27" fill="{ink}"/>
<circle r="24.5" fill="#35247E"/>
'''


def gear_turn():
    """Which way the gear will turn: two arrows chasing each other on its hub."""
    chase = turned('<path d="M-15-4A15.500 15.500 0 0 1 8-13" fill="none" stroke-width="6"/><path d="M5-21L16-9L2-5Z" stroke-width="2"/>', 2)
    face = f'<g stroke="#8CF2FF" fill="#8CF2FF" stroke-linecap="round" stroke-linejoin="round">{chase}</g>'
    return f'<g id="right">{face}</g><g id="left"><g transform="scale(-1 1)">{face}</g></g>'


def crate():
    """One piece of a wall. Square, so that a quarter turn changes nothing."""
    light, base, deep, ink = RAMPS["wood"]
    return f'''
<linearGradient id="plank" x1="0" y1="0" x2=".3" y2="1"><stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{base}"/></linearGradient>
<rect x="-45" y="-45" width="90" height="90" rx="14" fill="{ink}"/>
<rect x="-41.500" y="-41.500" width="83" height="83" rx="11" fill="{deep}"/>
<path d="M-37-29L29 37H37V29L-29-37H-37ZM37-29L-29 37H-37V29L29-37H37Z" fill="url(#plank)" stroke="{ink}" stroke-width="3"/>
<path d="M-41.500-30.500A11 11 0 0 1-30.500-41.500H30.500A11 11 0 0 1 41.500-30.500V30.500A11 11 0 0 1 30.500 41.500H-30.500A11 11 0 0 1-41.500 30.500ZM-27-27V27H27V-27Z" fill="url(#plank)" fill-rule="evenodd"/>
<rect x="-27" y="-27" width="54" height="54" rx="3" fill="none" stroke="{ink}" stroke-width="3.500"/>
<path d="M-34-34H22" stroke="#fff" stroke-opacity=".55" stroke-width="4" stroke-linecap="round"/>
<g fill="{ink}"><circle cx="-34" cy="-34" r="0"/><circle cx="34" cy="-34" r="3.500"/><circle cx="34" cy="34" r="3.500"/><circle cx="-34" cy="34" r="3.500"/></g>
'''


def stone():
    """A lump of night: breaks when something pops beside it."""
    return '''
<linearGradient id="rock" x1=".2" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="#8C82A8"/><stop offset="1" stop-color="#4A4168"/></linearGradient>
<path d="M-20-44L14-46L38-29L47-3L38 27L14 45L-18 44L-41 26L-47-5L-38-30Z" fill="url(#rock)" stroke="#2B2446" stroke-width="4" stroke-linejoin="round"/>
<path d="M-19-41L12-43L20-25L-6-18L-33-28Z" fill="#B9B0D2"/>
<path d="M20-25L35-27L44-4L24 4L-6-18Z" fill="#776C96"/>
<path d="M24 4L44-4L36 25L13 42L2 20Z" fill="#544A75"/>
<path d="M-33-28L-6-18L-18 10L-44-5Z" fill="#9A90B6"/>
<path d="M-6-18L24 4L2 20L-18 10Z" fill="#867BA4"/>
<path d="M-18-37L2-39" stroke="#fff" stroke-opacity=".7" stroke-width="5" stroke-linecap="round"/>
<path d="M8-12L14 0L6 8L12 20" fill="none" stroke="#2B2446" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>
'''


def cloud():
    """Lets a shot pass."""
    return '''
<linearGradient id="fluff" gradientUnits="userSpaceOnUse" x1="0" y1="-34" x2="0" y2="34"><stop offset="0" stop-color="#fff"/><stop offset=".55" stop-color="#F6EEFF"/><stop offset="1" stop-color="#CDB8F2"/></linearGradient>
<g fill="#9F86D6"><circle cx="-24" cy="8" r="22"/><circle cx="-8" cy="-11" r="25"/><circle cx="17" cy="-6" r="23"/><circle cx="28" cy="11" r="19"/><rect x="-40" y="6" width="80" height="26" rx="13"/></g>
<g fill="url(#fluff)"><circle cx="-24" cy="7" r="19"/><circle cx="-8" cy="-11" r="22"/><circle cx="17" cy="-6" r="20"/><circle cx="28" cy="10" r="16"/><rect x="-38" y="4" width="76" height="24" rx="12"/></g>
<path d="M-22-12A17 17 0 0 1-8-25" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round"/>
<path d="M-12 12A11 11 0 0 0 8 9M12 16A9 9 0 0 0 28 12" fill="none" stroke="#BFA6EA" stroke-width="4.5" stroke-linecap="round"/>
'''


def make():
    puppets = {"Boom": boom, "HorLine": horline, "ChainBomb": chain_bomb, "ElfBomb": elf_bomb, "HexBomb": hex_bomb,
               "SameBomb": same_bomb, "ArrowRing": arrow_ring, "BlackHole": black_hole, "GearTurn": gear_turn}
    for name, draw in puppets.items():
        picture(f"Play/{name}", 104, draw(), parts=True)
    plain = {"Arrow": arrow, "Gear": gear, "Board": crate, "ElementBlack": stone, "ElementCloud": cloud}
    for name, draw in plain.items():
        picture(f"Play/{name}", 100, draw())
    launcher = {"ElementItemBomb": boom, "ElementHorLineBall": horline, "ElementArrow": chain_bomb, "ElementElf": elf_bomb}
    for name, draw in launcher.items():
        picture(f"Play/{name}", 104, draw())
    picture("Play/hex", 96, '<path d="M0-44L38-22V22L0 44L-38 22V-22Z" fill="#fff" fill-opacity=".35" stroke="#fff" stroke-width="5" stroke-linejoin="round"/>')
    picture("Play/Common", 4, '<rect x="-2" y="-2" width="4" height="4" fill="#fff"/>')


if __name__ == "__main__":
    make()
