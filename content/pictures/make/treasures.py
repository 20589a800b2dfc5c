"""Coins, the pieces that events hide on the board, paint, letters, and the
special bullets of the launcher."""

from bubbles import EMBLEMS
from kit import RAMPS, SHINE, blend, embossed, picture, sphere, turned
from specials import ORB_SHINE, RAINBOW, glowing, orb, rainbow_ring


def coin(mark="", radius=46):
    """A thick gold coin with a raised star or number."""
    light, base, deep, ink = RAMPS["gold"]
    r = radius
    return f'''
<linearGradient id="face" x1=".15" y1="0" x2=".8" y2="1"><stop offset="0" stop-color="{light}"/><stop offset=".5" stop-color="{base}"/><stop offset="1" stop-color="#F09A10"/></linearGradient>
<circle r="{r + 1}" cy="2" fill="{ink}"/>
<circle r="{r - 2}" cy="2" fill="{deep}"/>
<circle r="{r - 2}" cy="-2" fill="url(#face)"/>
<circle r="{r * .74}" cy="-2" fill="{deep}"/>
<circle r="{r * .74}" cy="0" fill="{blend(base, deep, .25)}"/>
{mark}
<path d="M{-r * .85}-8A{r * .86} {r * .86} 0 0 1-8{-r * .87}" fill="none" stroke="#fff" stroke-opacity=".9" stroke-width="{r * .1}" stroke-linecap="round"/>
'''


def coin_star(scale):
    light, base, deep, ink = RAMPS["gold"]
    return f'''<g transform="translate(0 -1) scale({scale})" stroke-linejoin="round">
<g fill="{ink}" stroke="{ink}" stroke-width="4" transform="translate(0 2)">{EMBLEMS["yellow"]}</g>
<g fill="{light}">{EMBLEMS["yellow"]}</g></g>'''


def coin_number(text):
    light, base, deep, ink = RAMPS["gold"]
    return f'''<text y="17" text-anchor="middle" font-family="Quicksand" font-weight="700" font-size="52" fill="#fff" stroke="{ink}" stroke-width="9" stroke-linejoin="round" paint-order="stroke">{text}</text>'''


def coins():
    return f'<g id="coin_1">{coin(coin_star(1.05))}</g><g id="coin_5">{coin(coin_number(5))}</g>'


def big_coin():
    """Seven cells wide around; clears the whole board."""
    return coin(coin_star(3.3) + turned('<circle cy="-110" r="5" fill="#FFF2A6"/>', 24), 138)


def bucket():
    """Paints the bubbles around it. The paint is drawn pale; skins tint it."""
    light, base, deep, ink = RAMPS["steel"]
    return f'''
<g id="handle"><path d="M-35-20C-34-54 34-54 35-20" fill="none" stroke="{ink}" stroke-width="9"/><path d="M-35-20C-34-54 34-54 35-20" fill="none" stroke="{light}" stroke-width="4"/></g>
<g id="body">
<linearGradient id="tin" x1="0" y1="0" x2="1" y2=".2"><stop offset="0" stop-color="{light}"/><stop offset=".45" stop-color="{base}"/><stop offset="1" stop-color="#76859E"/></linearGradient>
<path d="M-38-18L-30 36C-28 46 28 46 30 36L38-18Z" fill="url(#tin)" stroke="{ink}" stroke-width="4.500" stroke-linejoin="round"/>
<ellipse cy="-18" rx="38" ry="13" fill="{ink}"/>
</g>
<g id="paint">
<ellipse cy="-17" rx="33" ry="10" fill="#fff"/>
<path d="M-38-16C-30-4 26-4 38-16C39 0 34-1 32 8C30 17 20 16 20 6C20 0 12 0 11 10C10 30-8 30-8 12C-8 2-15 2-16 6C-18 14-27 13-28 4C-29-3-39-2-38-16Z" fill="#fff"/>
<path d="M11 8C10 28-8 28-8 10C-6 20 8 20 11 8ZM32 6C30 15 20 14 20 4C22 10 29 10 32 6ZM-16 4C-18 12-27 11-28 2C-26 8-19 8-16 4Z" fill="#C9C3D8"/>
</g>
<g id="shine">
<ellipse cx="-10" cy="-18" rx="14" ry="3.500" fill="#fff" fill-opacity=".75"/>
<path d="M-25 16L-22 31" stroke="#fff" stroke-opacity=".8" stroke-width="6" stroke-linecap="round"/>
</g>
'''


def mirror():
    """Shows the colour of the next shot: a silver frame laid over a bubble."""
    light, base, deep, ink = RAMPS["steel"]
    return f'''
<g id="frame">
<linearGradient id="silver" x1=".1" y1="0" x2=".9" y2="1"><stop offset="0" stop-color="#fff"/><stop offset=".5" stop-color="#C3CCE6"/><stop offset="1" stop-color="#7F86B8"/></linearGradient>
<circle r="43.500" fill="none" stroke="#3B3A78" stroke-width="13"/>
<circle r="43.500" fill="none" stroke="url(#silver)" stroke-width="8"/>
<g fill="#fff" stroke="#3B3A78" stroke-width="3">{turned('<circle cy="-43.500" r="7"/>', 4)}</g>
</g>
<g id="glint"><path d="M-24 6L6-24M-16 16L16-16" stroke="#fff" stroke-opacity=".7" stroke-width="6" stroke-linecap="round"/></g>
'''


def jigsaw(mark=1):
    """One piece of the dream picture."""
    shape = "M-26-24H-9C-14-40 14-40 9-24H26V-8C42-13 42 14 26 9V27H9C13 12-13 12-9 27H-26V9C-11 13-11-12-26-8Z"
    return f'''
<linearGradient id="card" x1=".1" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="#A7F0FF"/><stop offset=".5" stop-color="#3CB7F5"/><stop offset="1" stop-color="#2F6BE0"/></linearGradient>
<g transform="rotate(-10) scale(1.120)" stroke-linejoin="round">
<path d="{shape}" fill="#173C96" stroke="#173C96" stroke-width="8" transform="translate(0 3)"/>
<path d="{shape}" fill="#fff" stroke="#fff" stroke-width="3.500"/>
<path d="{shape}" fill="url(#card)"/>
<path d="M-20-18H-10" stroke="#fff" stroke-width="5" stroke-linecap="round"/>
</g>'''


def flag():
    """The flag of the unicorn race."""
    return '''
<path d="M-22-36V40" stroke="#6B3B16" stroke-width="12" stroke-linecap="round"/>
<path d="M-22-36V40" stroke="#F2BE82" stroke-width="6" stroke-linecap="round"/>
<linearGradient id="silk" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#FF9CCB"/><stop offset="1" stop-color="#D93C94"/></linearGradient>
<path d="M-18-34C-4-44 8-24 36-34C30-24 30-14 37-2C10 8-2-12-18-1Z" fill="url(#silk)" stroke="#8C145A" stroke-width="4.500" stroke-linejoin="round"/>
<path d="M8-27L11-20L18-20L13-15L15-8L8-12L1-8L3-15L-2-20L5-20Z" fill="#FFE45C"/>
<circle cx="-22" cy="-40" r="7" fill="#FFC42E" stroke="#8F4A00" stroke-width="3.500"/>'''


def energy():
    """Fuel for the dream mine: a bottled star."""
    return '''
<radialGradient id="fire" cx=".45" cy=".4" r=".65"><stop offset="0" stop-color="#FFFBD0"/><stop offset=".45" stop-color="#FFC42E"/><stop offset="1" stop-color="#FF6A2B"/></radialGradient>
<path d="M-13-36H13V-26C36-18 42 4 33 22C24 42-24 42-33 22C-42 4-36-18-13-26Z" fill="#2B1A6A" stroke="#150A45" stroke-width="4.500" stroke-linejoin="round"/>
<path d="M0-16L8-1L25 2L12 13L16 30L0 21L-16 30L-12 13L-25 2L-8-1Z" fill="url(#fire)" stroke="#C4440A" stroke-width="3" stroke-linejoin="round"/>
<path d="M-30 6C-31-6-24-15-15-19" fill="none" stroke="#fff" stroke-opacity=".8" stroke-width="6" stroke-linecap="round"/>
<rect x="-17" y="-46" width="34" height="14" rx="6" fill="#F2BE82" stroke="#552A10" stroke-width="4"/>'''


def drop():
    """Water for the fortune flower, with a seedling inside."""
    return '''
<linearGradient id="water" x1=".2" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="#D9FBFF"/><stop offset=".5" stop-color="#5ED0FA"/><stop offset="1" stop-color="#1B7FDC"/></linearGradient>
<path d="M-3-43C-1-46 1-46 3-43C18-22 33-6 33 12A33 33 0 0 1-33 12C-33-6-18-22-3-43Z" fill="url(#water)" stroke="#0D4FA6" stroke-width="4.500"/>
<path d="M0 32V10M0 16C-18 16-19 0-16-2C-3-2 0 6 0 16ZM0 10C0-4 10-10 18-9C20 4 12 11 0 10Z" fill="#6BD64A" stroke="#1D7A2E" stroke-width="4" stroke-linejoin="round" stroke-linecap="round"/>
<path d="M-23 8C-22-4-15-14-9-21" fill="none" stroke="#fff" stroke-opacity=".9" stroke-width="6" stroke-linecap="round"/>'''


def letter(character):
    """A letter to collect, on a cushion of light."""
    return f'''
<linearGradient id="tile" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFFDF2"/><stop offset="1" stop-color="#FFE3B0"/></linearGradient>
<rect x="-28" y="-25" width="56" height="55" rx="17" fill="#A85A12"/>
<rect x="-28" y="-29" width="56" height="54" rx="17" fill="url(#tile)" stroke="#E09A3C" stroke-width="3"/>
<text y="15" text-anchor="middle" font-family="Quicksand" font-weight="700" font-size="48" fill="#6B2FC9" stroke="#6B2FC9" stroke-width="3.500" stroke-linejoin="round">{character}</text>'''


def brush_paint(ramp):
    """The loaded tip of the big brush: bristles full of one colour."""
    light, base, deep, ink = RAMPS[ramp]
    return f'''
<linearGradient id="wet" x1="0" y1="0" x2="1" y2=".4"><stop offset="0" stop-color="{light}"/><stop offset=".4" stop-color="{base}"/><stop offset="1" stop-color="{deep}"/></linearGradient>
<path d="M-30-42H30C40-20 40 4 24 22C14 34 6 38 0 52C-6 38-14 34-24 22C-40 4-40-20-30-42Z" fill="url(#wet)" stroke="{ink}" stroke-width="5" stroke-linejoin="round"/>
<path d="M-22-26C-27-10-24 4-14 14" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="8" stroke-linecap="round"/>
<path d="M2-36V10M17-36C20-20 18-4 12 8" fill="none" stroke="{deep}" stroke-width="4" stroke-linecap="round"/>'''


BEAM = '<path d="M-35 0L-20-13V-5H20V-13L35 0L20 13V5H-20V13Z"/>'


def bullets():
    """Bullets that the player buys or wins, in the same night glass as the
    board's own specials."""
    swirl = '<path d="M0-7C9-12 19-9 27-1C22-19 5-26-5-20C1-19 4-13 0-7Z"/>'
    links = '<circle cx="-15" cy="9" r="10.500"/><circle cx="15" cy="9" r="10.500"/><circle cy="-15" r="10.500"/>'
    dots = (("#FF5A78", -15, 9), ("#FFD93B", 15, 9), ("#46B4FF", 0, -15))
    trio = "".join(f'<circle cx="{x}" cy="{y}" r="10.500" fill="{colour}"/><circle cx="{x - 3.5}" cy="{y - 4}" r="3" fill="#fff"/>' for colour, x, y in dots)
    return {
        "LaserBomb": orb() + ORB_SHINE + glowing(BEAM, "#FF8AD6", "#8C1066", 7) + '<path d="M-22 0H22" stroke="#fff" stroke-width="4" stroke-linecap="round"/>',
        "BlackHoleBomb": orb() + glowing(turned(swirl, 4), "#C79BFF", "#4B1F9E", 5) + '<circle r="9" fill="#160735"/>' + ORB_SHINE,
        "RainbowBomb": rainbow_ring() + orb("") + ORB_SHINE + f'<g transform="scale(.95)">{glowing(EMBLEMS["yellow"], "#FFFFFF", "#6A35D0")}</g>',
        "ChainBomb": orb() + glowing(links, "#FFFFFF", "#1B1050", 7) + trio + ORB_SHINE,
    }


def make():
    picture("Play/Coin", 100, coins(), parts=True)
    picture("Play/SevenCellCoin", 284, big_coin())
    picture("Play/Painter", 104, bucket(), parts=True)
    picture("Play/Mirror", 104, mirror(), parts=True)
    picture("Play/RainbowRing", 100, f'<mask id="hole"><rect x="-50" y="-50" width="100" height="100" fill="#fff"/><circle r="40" fill="#000"/></mask><g mask="url(#hole)">{rainbow_ring()}</g>')
    pieces = {"Jigsaw": jigsaw, "UnicornRace": flag, "DreamMiner": energy, "FortuneFlower": drop}
    for name, draw in pieces.items():
        picture(f"Play/Piece{name}", 100, draw())
    for number in range(26):
        picture(f"Play/BlockWord_{number}", 64, letter(chr(ord("A") + number)))
    for ramp in EMBLEMS:
        picture(f"Play/ElementBrush{ramp.capitalize()}", (90, 110), brush_paint(ramp))
    for name, body in bullets().items():
        picture(f"Play/Bullet{name}", 100, body)


if __name__ == "__main__":
    make()
