"""What lies over a bubble: bands, smoke, ice, locks, and the small marks in its
corner that tell what it will do."""

from kit import RAMPS, blend, picture, turned


def bands(ramp, width=10):
    """Two metal bands around a bubble, riveted in front: one hit more to free it."""
    light, base, deep, ink = RAMPS[ramp]
    band = f'''
<path d="M-33-33Q-2-14 33 33" stroke="{ink}" stroke-width="{width + 6}"/>
<path d="M-33-33Q-2-14 33 33" stroke="{deep}" stroke-width="{width}"/>
<path d="M-33-33Q-2-14 33 33" stroke="{base}" stroke-width="{width - 4}" transform="translate(-1 -1.500)"/>
<path d="M-27-31Q-2-16 27 22" stroke="{light}" stroke-width="3" transform="translate(0 -1)"/>'''
    return f'''
<g fill="none">{band}<g transform="scale(-1 1)">{band}</g></g>
<circle cy="-7" r="12" fill="{ink}"/>
<circle cy="-8" r="9.500" fill="{base}"/>
<circle cx="-2.500" cy="-10.500" r="4" fill="{light}"/>
'''


def hoop(ramp):
    light, base, deep, ink = RAMPS[ramp]
    return f'''
<circle r="43" fill="none" stroke="{ink}" stroke-width="13"/>
<circle r="43" fill="none" stroke="{deep}" stroke-width="8"/>
<path d="M-41-10A42.500 42.500 0 0 1 10-41" fill="none" stroke="{light}" stroke-width="5" stroke-linecap="round"/>
<path d="M41 10A42.500 42.500 0 0 1-41 10" fill="none" stroke="{base}" stroke-width="5" stroke-linecap="round"/>
'''


def smoke(light, base, deep, wisps):
    """Hides a bubble, but not quite its colour."""
    puffs = ((-27, 12, 21), (-19, -16, 23), (9, -22, 24), (29, -2, 21), (16, 22, 22), (-9, 24, 21), (0, 2, 26))
    circles = "".join(f'<circle cx="{x}" cy="{y}" r="{r}"/>' for x, y, r in puffs)
    return f'''
<linearGradient id="haze" gradientUnits="userSpaceOnUse" x1="-15" y1="-46" x2="12" y2="46">
<stop offset="0" stop-color="{light}"/><stop offset="1" stop-color="{base}"/>
</linearGradient>
<g fill="none" stroke="{deep}" stroke-width="5">{circles}</g>
<g fill="url(#haze)">{circles}</g>
<g fill="none" stroke="{deep}" stroke-width="4.500" stroke-linecap="round">{wisps}</g>
<path d="M-32-18A18 18 0 0 1-15-32M4-39A19 19 0 0 1 20-35" fill="none" stroke="#fff" stroke-opacity=".85" stroke-width="5" stroke-linecap="round"/>
'''


def ice():
    """A frozen thing: a clear block with bevelled edges."""
    return '''
<g id="block">
<linearGradient id="clear" x1="0" y1="0" x2="1" y2="1">
<stop offset="0" stop-color="#F2FDFF" stop-opacity=".9"/><stop offset=".5" stop-color="#9FE4FF" stop-opacity=".5"/><stop offset="1" stop-color="#3E9DE8" stop-opacity=".8"/>
</linearGradient>
<path d="M-24-46H24L46-24V24L24 46H-24L-46 24V-24Z" fill="url(#clear)" stroke="#2F7FD0" stroke-width="4" stroke-linejoin="round"/>
<path d="M-20-36H20L36-20V20L20 36H-20L-36 20V-20Z" fill="#E4FAFF" fill-opacity=".28" stroke="#fff" stroke-opacity=".85" stroke-width="3" stroke-linejoin="round"/>
<path d="M-43-23L-24-43M43 23L24 43" stroke="#fff" stroke-width="4" stroke-linecap="round"/>
</g>
<g id="glint"><path d="M-27-6L-6-27M-27 8L8-27" stroke="#fff" stroke-width="6" stroke-linecap="round"/></g>
<g id="frost"><g stroke="#fff" stroke-width="4.5" stroke-linecap="round" transform="translate(17 17)">''' + turned('<path d="M0 0V-13"/>', 6) + '''</g></g>
'''


def lock():
    """Holds its bubble to the sky."""
    light, base, deep, ink = RAMPS["gold"]
    link = f'<rect x="-9" y="-5.500" width="18" height="11" rx="5.500" fill="none" stroke="{RAMPS["steel"][3]}" stroke-width="8"/><rect x="-9" y="-5.500" width="18" height="11" rx="5.500" fill="none" stroke="{RAMPS["steel"][0]}" stroke-width="3.500"/>'
    chain = "".join(f'<g transform="translate({x} {x * .62 - 4}) rotate(32)">{link}</g>' for x in (-37, -19, 19, 37))
    return f'''
<g id="chain">{chain}</g>
<g id="shackle">
<path d="M-11 2V-8A11 11 0 0 1 11-8V2" fill="none" stroke="{RAMPS["steel"][3]}" stroke-width="12"/>
<path d="M-11 2V-8A11 11 0 0 1 11-8V2" fill="none" stroke="#DCE6F2" stroke-width="6"/>
</g>
<g id="body">
<linearGradient id="brass" x1=".1" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="{light}"/><stop offset=".5" stop-color="{base}"/><stop offset="1" stop-color="{deep}"/></linearGradient>
<rect x="-22" y="-3" width="44" height="36" rx="10" fill="url(#brass)" stroke="{ink}" stroke-width="4.500"/>
<path d="M-14 5H4" stroke="#fff" stroke-opacity=".8" stroke-width="4" stroke-linecap="round"/>
<circle cy="13" r="5" fill="{ink}"/><path d="M0 14V22" stroke="{ink}" stroke-width="6" stroke-linecap="round"/>
</g>
'''


def badge(face, inside):
    """A small round mark, worn at the lower right of a bubble."""
    return f'<circle r="17" fill="#fff"/><circle r="14" fill="{face}"/>{inside}'


def rotation(mirrored):
    """The bubble changes its colour every round."""
    chase = turned('<path d="M-8-3A8.500 8.500 0 0 1 4-7.500" fill="none" stroke-width="4"/><path d="M2.500-11.500L9-5L1.500-2.500Z" stroke-width="1"/>', 2)
    face = f'<g stroke="#fff" fill="#fff" stroke-linecap="round" stroke-linejoin="round">{chase}</g>'
    return badge("#7B46E0", f'<g transform="scale(-1 1)">{face}</g>' if mirrored else face)


def firefly():
    """The helper that many things set free: a spark with two wings."""
    return '''
<g id="glow"><radialGradient id="light"><stop offset="0" stop-color="#FFF38A" stop-opacity=".9"/><stop offset="1" stop-color="#FFD93B" stop-opacity="0"/></radialGradient><circle r="24" fill="url(#light)"/></g>
<g id="wingL"><path d="M-3-4C-22-24-28-4-5 2Z" fill="#E8FBFF" stroke="#7CC8F0" stroke-width="2.500" stroke-linejoin="round"/></g>
<g id="wingR"><path d="M3-4C22-24 28-4 5 2Z" fill="#E8FBFF" stroke="#7CC8F0" stroke-width="2.500" stroke-linejoin="round"/></g>
<g id="body">
<ellipse cy="3" rx="9.500" ry="11" fill="#FFC41F" stroke="#B35F00" stroke-width="3"/>
<ellipse cy="7" rx="6" ry="5" fill="#FFF6A8"/>
<circle cx="-3.500" cy="-1" r="2.200" fill="#3B1A08"/><circle cx="3.500" cy="-1" r="2.200" fill="#3B1A08"/>
</g>
'''


def make():
    burst = turned('<path d="M-2.5-4L0-11L2.5-4Z" fill="#FFC92E"/>', 8) + '<circle r="5" fill="#FFF6A8"/>'
    picture("Play/ObstacleCover", 100, bands("steel"))
    picture("Play/Cover2", 100, hoop("steel") + bands("steel"))
    picture("Play/smoke_1", 104, smoke("#FFFFFF", "#C9BDE8", "#8E7DBE", '<path d="M-10 10A12 12 0 1 0 10 2A7 7 0 0 0-2 4"/>'))
    picture("Play/smoke_2", 104, smoke("#F6F2FF", "#B8ABE0", "#8272B6", '<path d="M10 10A12 12 0 1 1-10 2A7 7 0 0 1 2 4"/>'))
    picture("Play/Ice", 100, ice(), parts=True)
    picture("Play/Lock", 100, lock(), parts=True)
    picture("Play/Firefly", 52, firefly(), parts=True)
    picture("Play/BuffRotateL", 36, rotation(True))
    picture("Play/BuffRotateR", 36, rotation(False))
    picture("Play/BuffRandom", 36, badge("#FF8420", '<path d="M-4.500-4A4.500 4.500 0 1 1 0 1.500V3.500" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round"/><circle cy="9" r="2.500" fill="#fff"/>'))
    picture("Play/BuffElfBomb", 36, badge("#35247E", burst))
    picture("Play/BuffMucus", 100, '''
<path d="M-44-12C-44-62 44-62 44-12C44 6 36 8 35 22C34 32 24 32 24 22C24 12 16 12 15 24C14 42 0 42 0 26C0 14-10 14-11 20C-12 34-24 32-24 20C-24 8-44 8-44-12Z" fill="#9BE64A" fill-opacity=".8" stroke="#3F8F1E" stroke-width="3.500"/>
<path d="M-33-17C-30-32-20-38-8-39" fill="none" stroke="#fff" stroke-opacity=".85" stroke-width="6" stroke-linecap="round"/>''')


if __name__ == "__main__":
    make()
