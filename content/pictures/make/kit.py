"""What all pictures share: the palette, the light, and the writing of files.

One light stands at the upper left; a warm glow comes back from the clouds
below. Every round thing takes its shading from here, so that a change of the
light is one change.
"""

import math
import re
from pathlib import Path

PICTURES = Path(__file__).resolve().parent.parent

# Each ramp: where the light falls, the colour itself, its shade, its ink.
RAMPS = {
    "red":    ("#FF9A94", "#F5384F", "#B50F38", "#7D0629"),
    "yellow": ("#FFF3A3", "#FFC61F", "#E68300", "#9C4E00"),
    "blue":   ("#A5E9FF", "#2AA3F7", "#0F5CC9", "#083A8C"),
    "green":  ("#C9F994", "#45C24B", "#148340", "#075028"),
    "indigo": ("#A9B4FF", "#4C58E0", "#262697", "#161463"),
    "purple": ("#EABDFF", "#A94FEA", "#651CB0", "#3F0C77"),
    "pink":   ("#FFE0F1", "#FF84C3", "#DB3F93", "#94195C"),
    "orange": ("#FFD49A", "#FF8420", "#CC4A00", "#862900"),
    "pearl":  ("#FFFFFF", "#E3E4F4", "#A6A4CC", "#6A6797"),
    "steel":  ("#EEF4FA", "#A3B1C4", "#55627C", "#303B52"),
    "night":  ("#8E7BB8", "#4A3874", "#251648", "#150A2E"),
    "gold":   ("#FFF2A6", "#FFC42E", "#E08300", "#8F4A00"),
    "wood":   ("#F2BE82", "#C98245", "#8A4C22", "#552A10"),
}


def blend(one, other, share):
    """The colour `share` of the way from one to the other."""
    pairs = zip(bytes.fromhex(one[1:]), bytes.fromhex(other[1:]))
    return "#" + "".join(f"{round(a + (b - a) * share):02X}" for a, b in pairs)


def turned(shape, count):
    return "".join(f'<g transform="rotate({360 * i / count:.3f})">{shape}</g>' for i in range(count))


def number(value):
    return f"{float(value):.2f}".rstrip("0").rstrip(".")


def tidy(text):
    """One shape a line, no blank lines, no needless digits."""
    text = re.sub(r"-?\d*\.\d{3,}", lambda match: number(match[0]), text)
    return "\n".join(line.strip() for line in text.splitlines() if line.strip())


def picture(name, size, body, box=None, border=None, pivot=None, parts=False):
    """Writes <Atlas>/<Name>.svg. 0 0 is the middle of the picture unless `box`
    gives the view box; `border` is the unstretched edge (left top right bottom),
    `pivot` the turning point from 0 0 (upper left) to 1 1; with `parts` the
    build cuts it into its groups, for a puppet."""
    width, height = size if isinstance(size, tuple) else (size, size)
    marks = "".join(f' data-{mark}="{" ".join(map(number, values))}"'
                    for mark, values in (("border", border), ("pivot", pivot)) if values)
    if parts:
        marks += ' data-parts="yes"'
    view = " ".join(map(number, box or (-width / 2, -height / 2, width, height)))
    text = (f'<svg xmlns="http://www.w3.org/2000/svg" width="{number(width)}" height="{number(height)}"'
            f' viewBox="{view}"{marks}>\n{tidy(body)}\n</svg>\n')
    path = PICTURES / f"{name}.svg"
    path.parent.mkdir(parents=True, exist_ok=True)
    if not path.exists() or path.read_text() != text:
        path.write_text(text)


def sphere(ramp, mark=""):
    """The ball itself, from the light at the upper left to the glow from below."""
    light, base, deep, _ = RAMPS[ramp]
    return f'''
<radialGradient id="ball{mark}" cx=".3" cy=".2" r=".9">
<stop offset="0" stop-color="{light}"/>
<stop offset=".5" stop-color="{base}"/>
<stop offset=".7" stop-color="{base}"/>
<stop offset="1" stop-color="{deep}"/>
</radialGradient>
<radialGradient id="below{mark}" cx=".5" cy=".2" r=".8">
<stop offset=".82" stop-color="{light}" stop-opacity="0"/>
<stop offset="1" stop-color="{light}" stop-opacity=".9"/>
</radialGradient>
<circle r="48" fill="{deep}"/>
<circle r="46" fill="url(#ball{mark})"/>
<circle r="44" fill="url(#below{mark})"/>
'''


# The one crisp highlight, always the last thing drawn.
SHINE = '''
<linearGradient id="shine" x1="0" y1="0" x2=".5" y2="1">
<stop offset="0" stop-color="#fff"/>
<stop offset="1" stop-color="#fff" stop-opacity=".3"/>
</linearGradient>
<path d="M-36-14C-33-28-22-37-9-38C2-39 4-31-6-29C-18-26-25-19-28-11C-31-4-38-5-36-14Z" fill="url(#shine)"/>
<circle cx="13" cy="-34" r="3.5" fill="#fff" fill-opacity=".85"/>
'''


def embossed(emblem, ramp, mark="", place="translate(0 4)"):
    """An emblem raised from the glass: lit on its face, its edge in shade below."""
    light, base, deep, _ = RAMPS[ramp]
    return f'''
<linearGradient id="face{mark}" gradientUnits="userSpaceOnUse" x1="0" y1="-24" x2="0" y2="24">
<stop offset="0" stop-color="{blend(light, '#FFFFFF', .55)}"/>
<stop offset="1" stop-color="{blend(light, base, .3)}"/>
</linearGradient>
<g transform="{place}" stroke-linejoin="round">
<g fill="{deep}" stroke="{deep}" opacity=".8" stroke-width="3" transform="translate(0 2.5)">{emblem}</g>
<g fill="url(#face{mark})">{emblem}</g>
</g>
'''
