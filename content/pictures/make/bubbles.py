"""The bubbles: a glossy sphere in one of eight colours, each with its emblem;
two colours in one; the colourless ones."""

from itertools import combinations

from kit import RAMPS, SHINE, blend, embossed, picture, sphere, turned


# Drawn about 0 0, some 44 wide. Each reads by its outline alone.
EMBLEMS = {
    "red": '<path d="M0 21C-13 12-23 3-23-8C-23-16-17-21-11-21C-6-21-2-18 0-14C2-18 6-21 11-21C17-21 23-16 23-8C23 3 13 12 0 21Z"/>',
    "yellow": '<path d="M0-24C2-24 3-23 4-21L8.5-11.5L19-10C23-9.5 24-6 21-3.5L13.5 4L15.5 14.5C16 18.5 13 20.5 9.5 18.5L0 13.5L-9.5 18.5C-13 20.5-16 18.5-15.5 14.5L-13.5 4L-21-3.5C-24-6-23-9.5-19-10L-8.5-11.5L-4-21C-3-23-2-24 0-24Z"/>',
    "blue": '<path d="M-2-24C-1-26 1-26 2-24C10-13 17-5 17 4A17 17 0 0 1-17 4C-17-5-10-13-2-24Z"/>',
    "green": '<path d="M0-4C-5-9-9-12-9-17C-9-26 9-26 9-17C9-12 5-9 0-4C5-9 9-12 14-12C24-12 24 7 14 7C9 7 4 2 1-2C1 6 3 13 8 19C6 22 2 22 0 20C-3 13-2 5-1-2C-4 2-9 7-14 7C-24 7-24-12-14-12C-9-12-5-9 0-4Z"/>',
    "indigo": '<path d="M3-21C5-21.500 6-20 5-18.500C-2-7 7 8 20 5.500C22 5 23 6.500 22 8C17 18 6 22-4 19.500C-17 16-23 3-18.500-8C-15-16-7-20.500 3-21Z"/>',
    "purple": '<path d="M-13-18H13L22-5L0 20L-22-5Z"/>',
    "pink": turned('<circle cy="-13.5" r="8.5"/>', 5) + '<circle r="10"/>',
    "orange": '<circle r="11"/>' + turned('<rect x="-3.5" y="-24" width="7" height="9.5" rx="3.5"/>', 8),
}
BITS = {"red": 1, "yellow": 2, "blue": 4, "green": 8}


def bubble(ramp):
    return sphere(ramp) + embossed(EMBLEMS[ramp], ramp) + SHINE


def double(one, other):
    """Two colours in one glass, parted by a wave, so that neither is the background."""
    return sphere(one, 1) + f'''
<clipPath id="half">
<path d="M40-44C20-20 14-12 0 0C-14 12-20 20-40 44L50 60V-60Z"/>
</clipPath>
<g clip-path="url(#half)">{sphere(other, 2)}</g>
<path d="M31-34C20-20 14-12 0 0C-14 12-20 20-31 34" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="3"/>
''' + SHINE + embossed(EMBLEMS[one], one, 1, "translate(-17 -9) scale(.72)") \
    + embossed(EMBLEMS[other], other, 2, "translate(19 17) scale(.72)")


def clone():
    """Soap without a colour of its own: it takes the next one that pops beside it."""
    gap = '<path d="M-5.5-18.500A19.300 19.300 0 0 1 5.5-18.500"/>'
    return sphere("pearl") + f'''
<linearGradient id="film" x1="0" y1="0" x2="1" y2="1">
<stop offset="0" stop-color="#FF8FCB"/>
<stop offset=".35" stop-color="#FFDC7A"/>
<stop offset=".65" stop-color="#7FE6B8"/>
<stop offset="1" stop-color="#8F9CFF"/>
</linearGradient>
<circle r="39.5" fill="none" stroke="url(#film)" stroke-width="11" stroke-opacity=".6"/>
<g transform="translate(0 2)" fill="none" stroke="#9A95C9" stroke-width="7" stroke-linecap="round">{turned(gap, 6)}</g>
''' + SHINE


def steel():
    """Never breaks: a screwed plate."""
    light, base, deep, ink = RAMPS["steel"]
    rivets = "".join(f'<circle cx="{x}" cy="{y + 1}" r="5.5" fill="{deep}"/><circle cx="{x}" cy="{y - .5}" r="4.5" fill="{light}"/>'
                     for x, y in ((-26, 23), (26, -21), (26, 23)))
    return sphere("steel") + f'''
<circle r="22" cy="1" fill="{deep}"/>
<circle r="20" cy="3" fill="{base}"/>
<path d="M-20 3A20 20 0 0 1 20 3A20 17 0 0 0-20 3Z" fill="{light}"/>
<path d="M-9-6L9 12M9-6L-9 12" stroke="{ink}" stroke-width="8" stroke-linecap="round"/>
{rivets}
''' + SHINE


def make():
    for ramp in EMBLEMS:
        picture(f"Play/Element{ramp.capitalize()}", 96, bubble(ramp))
    for one, other in combinations(BITS, 2):
        picture(f"Play/ElementDouble{BITS[one] + BITS[other]}", 96, double(one, other))
    picture("Play/ElementClone", 96, clone())
    picture("Play/ElementSteel", 96, steel())


if __name__ == "__main__":
    make()
