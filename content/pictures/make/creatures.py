"""The animals of the board: round, big-eyed, a dark line of their own hue around
flat colours, one shade below, one highlight above. Each is drawn whole; its
groups are the parts of its puppet, hidden ones (shut eyes, other mouths) too."""

from kit import RAMPS, blend, picture, turned

INK = "#2B1B4D"


def ball(ramp, rx, ry, y=0, line=4.5):
    """A body: flat colour, a crescent of shade at the lower right, a highlight."""
    light, base, deep, ink = RAMPS[ramp]
    return f'''
<ellipse cy="{y}" rx="{rx}" ry="{ry}" fill="{base}" stroke="{ink}" stroke-width="{line}"/>
<path d="M{rx * .72} {y - ry * .66}A{rx - 2} {ry - 2} 0 1 1 {-rx * .9} {y + ry * .36}A{rx} {ry} 0 0 0 {rx * .72} {y - ry * .66}Z" fill="{blend(base, deep, .6)}"/>
<path d="M{-rx * .78} {y - ry * .22}A{rx * .8} {ry * .8} 0 0 1 {-rx * .2} {y - ry * .78}" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="6" stroke-linecap="round"/>
'''


def eyes(gap, y, size, ink=INK, look=1.5):
    """Open eyes, pupils and shut eyes, for the groups of the same names."""
    white = "".join(f'<ellipse cx="{x}" cy="{y}" rx="{size}" ry="{size * 1.08}" fill="#fff" stroke="{ink}" stroke-width="3.5"/>' for x in (-gap, gap))
    pupils = "".join(f'<ellipse cx="{x + look * (1 if x < 0 else -1)}" cy="{y + 1}" rx="{size * .64}" ry="{size * .7}" fill="{INK}"/>'
                     f'<circle cx="{x + look * (1 if x < 0 else -1) - size * .2}" cy="{y - size * .22}" r="{size * .26}" fill="#fff"/>' for x in (-gap, gap))
    shut = "".join(f'<path d="M{x - size * .8} {y}Q{x} {y + size * .9} {x + size * .8} {y}" fill="none" stroke="{ink}" stroke-width="4.5" stroke-linecap="round"/>' for x in (-gap, gap))
    return f'<g id="eyes">{white}</g><g id="pupils">{pupils}</g><g id="eyesShut">{shut}</g>'


def cheeks(gap, y, size=6, colour="#FF7FA0"):
    return "".join(f'<ellipse cx="{x}" cy="{y}" rx="{size}" ry="{size * .7}" fill="{colour}" fill-opacity=".7"/>' for x in (-gap, gap))


def both(shape):
    """The same shape on both sides."""
    return f'{shape}<g transform="scale(-1 1)">{shape}</g>'


def group(name, body):
    return f'<g id="{name}">{body}</g>'


def sides(name, shape):
    """A limb on each side as two groups, <name>L and <name>R."""
    return group(name + "L", shape) + group(name + "R", f'<g transform="scale(-1 1)">{shape}</g>')


def owl():
    """The painter owl: beret and brush."""
    light, base, deep, ink = RAMPS["purple"]
    return (sides("wing", f'<path d="M-34-8C-52 0-52 24-36 34C-32 22-30 8-34-8Z" fill="{deep}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("body", both(f'<path d="M-35-18L-36-44L-12-35Z" fill="{base}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
            + ball("purple", 38, 39, 4)
            + f'<path d="M-22 20C-20 6 20 6 22 20C22 34 10 39 0 39C-10 39-22 34-22 20Z" fill="{light}"/>'
            + f'<path d="M-11 24q4 5 8 0M3 24q4 5 8 0M-4 32q4 5 8 0" fill="none" stroke="{base}" stroke-width="4" stroke-linecap="round"/>')
        + eyes(14.5, -6, 14, ink)
        + group("beak", f'<path d="M-6 3Q0-3 6 3L0 14Z" fill="#FFB52E" stroke="#8F4A00" stroke-width="3.5" stroke-linejoin="round"/>')
        + group("beret", '<path d="M-25-29C-26-46 24-50 29-33C16-26-12-24-25-29Z" fill="#F5384F" stroke="#7D0629" stroke-width="4.5" stroke-linejoin="round"/><path d="M3-43L5-50" stroke="#7D0629" stroke-width="5" stroke-linecap="round"/><path d="M-16-36C-12-40-6-41 0-41" fill="none" stroke="#fff" stroke-opacity=".7" stroke-width="4.5" stroke-linecap="round"/>'))


def bat():
    light, base, deep, ink = RAMPS["indigo"]
    return (sides("wing", f'<path d="M-22-6C-34-24-48-24-51-12C-46-10-46-2-49 6C-42 4-38 8-37 15C-31 9-25 12-22 14Z" fill="{blend(base, deep, .45)}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("body", both(f'<path d="M-27-14L-27-42L-6-27Z" fill="{base}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/><path d="M-22-23L-22-33L-14-27Z" fill="#FF9CCB"/>')
            + ball("indigo", 30, 29, 3))
        + eyes(11.5, -3, 11, ink)
        + group("mouth", f'<path d="M-10 13Q0 22 10 13Z" fill="{ink}" stroke="{ink}" stroke-width="3" stroke-linejoin="round"/><path d="M-8 13.500L-5 20L-2.500 14.500ZM8 13.500L5 20L2.500 14.500Z" fill="#fff"/>'))


def ghost():
    ink = "#6A5FA8"
    return (sides("arm", f'<path d="M-30 2C-46-2-48 12-36 14C-32 14-29 12-28 10Z" fill="#F4F0FF" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("body", f'''
<linearGradient id="sheet" x1=".3" y1="0" x2=".6" y2="1"><stop offset="0" stop-color="#fff"/><stop offset=".6" stop-color="#EFE9FF"/><stop offset="1" stop-color="#BFAFF2"/></linearGradient>
<path d="M-33 36C-36-10-32-44 0-44C32-44 36-10 33 36C33 44 24 43 21 36C18 30 13 30 10 37C7 44-7 44-10 37C-13 30-18 30-21 36C-24 43-33 44-33 36Z" fill="url(#sheet)" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>
<path d="M-23-10C-22-24-15-33-6-35" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round"/>''' + cheeks(21, 6))
        + eyes(11.5, -8, 10.5, ink)
        + group("mouth", '<ellipse cy="11" rx="6" ry="7.500" fill="#8C2F6A"/><ellipse cy="14.500" rx="4" ry="3" fill="#FF8FB8"/>')
        + group("smile", f'<path d="M-8 8Q0 16 8 8" fill="none" stroke="{INK}" stroke-width="4.5" stroke-linecap="round"/>'))


def slime():
    """Sits on a bubble like a cap and runs down its sides."""
    light, base, deep, ink = "#D9FF8F", "#84DE3A", "#4DA81C", "#23681A"
    return (group("body", f'''
<path d="M-49 4C-50-40-28-49 0-49C28-49 50-40 49 4C49 16 38 16 36 8C34 2 28 4 28 10C28 26 14 26 13 14C12 6 4 6 3 14C2 32-14 32-15 16C-15 6-23 6-24 12C-26 22-37 22-37 10C-39 16-48 14-49 4Z" fill="{base}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>
<path d="M40-24C44-14 45-6 45 4C45 10 40 11 38 6C34-4 25 0 24 10C24 20 17 19 17 12C15 2 1 2-1 14C6-2 30 2 40-24Z" fill="{deep}"/>
<path d="M-39-12C-36-28-26-38-12-41" fill="none" stroke="#fff" stroke-opacity=".85" stroke-width="7" stroke-linecap="round"/>
<circle cx="1" cy="-41.500" r="3.500" fill="#fff" fill-opacity=".85"/>''')
        + eyes(14, -16, 12, ink)
        + group("mouth", f'<path d="M-7 1Q0 8 7 1" fill="none" stroke="{ink}" stroke-width="4.5" stroke-linecap="round"/>'))


def spider():
    light, base, deep, ink = RAMPS["night"]
    leg = f'<path d="M-20 {{0}}Q-40 {{1}} -45 {{2}}" fill="none" stroke="{ink}" stroke-width="7" stroke-linecap="round"/>'
    legs = "".join(sides(f"leg{i}", leg.format(*bend)) for i, bend in enumerate(((-6, -32, -14), (4, -12, 8), (13, 8, 28)), 1))
    return (legs
        + group("body", ball("night", 29, 27, 2) + f'<path d="M0-24L3-19L9-18.500L5-14L6-8L0-11L-6-8L-5-14L-9-18.500L-3-19Z" fill="#FF87C2"/>')
        + eyes(11.5, 2, 10.5, ink)
        + group("mouth", f'<path d="M-7 16Q0 21 7 16" fill="none" stroke="{light}" stroke-width="4" stroke-linecap="round"/><path d="M-5 18L-3.500 23L-1.500 19ZM5 18L3.500 23L1.500 19Z" fill="#fff"/>'))


def puffer():
    """Shut, it is a small calm fish; open, a ball of spikes over its bubble."""
    light, base, deep, ink = RAMPS["yellow"]
    fin = f'<path d="M-{{0}} 2C-{{1}}-12-{{1}} 18-{{0}} 12Z" fill="#FF9A3C" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>'
    belly = '<path d="M-{0} 15A{1} {2} 0 0 0 {0} 15Q0 26-{0} 15Z" fill="#FFFBE3"/>'
    spikes = turned(f'<path d="M-9-40L0-54L9-40Z" fill="#FFF3A3" stroke="{ink}" stroke-width="3.5" stroke-linejoin="round"/>', 12)
    return (group("spikes", spikes)
        + group("big", ball("yellow", 43, 43) + belly.format(38, 41, 41))
        + sides("bigFin", fin.format(40, 56))
        + group("small", ball("yellow", 29, 27, 4) + belly.format(24.5, 27, 25))
        + sides("fin", fin.format(26, 43))
        + group("tuft", f'<path d="M-8-20C-10-33 8-36 10-22Z" fill="#FF9A3C" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>')
        + eyes(12.5, -4, 11, ink)
        + group("mouth", f'<ellipse cy="12" rx="6" ry="4.500" fill="#B5476A" stroke="{ink}" stroke-width="3.5"/>')
        + group("puff", f'<ellipse cy="14" rx="9" ry="7" fill="#8C2F4A" stroke="{ink}" stroke-width="4"/><ellipse cy="17" rx="5" ry="3" fill="#FF8FA8"/>' ))


def octopus():
    """Drawn pale, for its skins tint it. Swims with its head first."""
    ink = "#5B5470"

    def arm(path):
        return f'<g fill="none" stroke-linecap="round"><path d="{path}" stroke="{ink}" stroke-width="18"/><path d="{path}" stroke="#DAD6E8" stroke-width="9.5"/></g>'

    return (sides("outer", arm("M-24 12C-26 26-34 32-44 25")) + sides("inner", arm("M-9 16C-9 30-14 40-25 39"))
        + group("body", f'''
<ellipse cy="-10" rx="37" ry="35" fill="#fff" stroke="{ink}" stroke-width="4.5"/>
<path d="M27-32A35 33 0 1 1-33 0A37 35 0 0 0 27-32Z" fill="#CBC6DC"/>''')
        + group("shine", '<path d="M-28-18C-26-30-18-37-9-39" fill="none" stroke="#fff" stroke-opacity=".9" stroke-width="6.500" stroke-linecap="round"/>')
        + eyes(13, -6, 11.5)
        + group("mouth", f'<ellipse cy="11" rx="5.500" ry="5" fill="{INK}"/>')
        + group("mouthWide", f'<ellipse cy="11" rx="9" ry="8" fill="{INK}"/><ellipse cy="14" rx="5.500" ry="3.500" fill="#FF8FA8"/>'))


def monkey():
    """Leaps head first through a whole line of bubbles."""
    fur, shade, ink, skin = "#B0693A", "#8A4C22", "#4A230C", "#FFD9AE"
    return (group("tail", f'<path d="M18 34C40 44 50 26 42 16C36 10 30 18 36 22" fill="none" stroke="{ink}" stroke-width="12" stroke-linecap="round"/><path d="M18 34C40 44 50 26 42 16C36 10 30 18 36 22" fill="none" stroke="{fur}" stroke-width="5" stroke-linecap="round"/>')
        + sides("ear", f'<circle cx="-37" cy="-4" r="12" fill="{fur}" stroke="{ink}" stroke-width="4.5"/><circle cx="-37" cy="-4" r="6" fill="{skin}"/>')
        + group("body", f'''
<ellipse cx="0" cy="2" rx="36" ry="37" fill="{fur}" stroke="{ink}" stroke-width="4.5"/>
<path d="M26-22A34 35 0 1 1-33 14A36 37 0 0 0 26-22Z" fill="{shade}"/>
<path d="M0-12C6-26 30-22 28-2C32 20 18 33 0 33C-18 33-32 20-28-2C-30-22-6-26 0-12Z" fill="{skin}"/>
<path d="M-6-34C-4-44 4-46 8-42C6-40 8-38 12-38C8-33 0-32-6-34Z" fill="{fur}" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>
<path d="M-29-14C-26-24-21-29-14-32" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="5.500" stroke-linecap="round"/>''' + cheeks(22, 13))
        + eyes(12, -3, 10.5, ink)
        + group("mouth", f'<path d="M-9 15Q0 24 9 15" fill="none" stroke="{ink}" stroke-width="4.5" stroke-linecap="round"/><ellipse cy="9" rx="4" ry="2.500" fill="{ink}"/>')
        + group("shout", f'<path d="M-11 14H11C11 30-11 30-11 14Z" fill="#8C2F3A" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/><path d="M-6 24Q0 20 6 24Q0 28-6 24Z" fill="#FF8FA8"/><ellipse cy="9" rx="4" ry="2.500" fill="{ink}"/>')
        + sides("hand", f'<circle cx="-24" cy="35" r="9.500" fill="{fur}" stroke="{ink}" stroke-width="4.5"/>'))


def piranha():
    """Swims to the left and eats its way. The jaws are parts of their own."""
    light, base, deep, ink = "#8CF0E4", "#22BFB2", "#0F8080", "#06484F"
    tooth = "".join(f'<path d="M{x} {{0}}L{x + 4} {{1}}L{x + 8} {{0}}Z" fill="#fff"/>' for x in (-45, -36, -27, -18))
    return (group("tail", f'<path d="M28 0L49-22C45-8 45 8 49 22Z" fill="#FF7A4D" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("fin", f'<path d="M-8-30C0-50 20-48 26-38L18-22Z" fill="#FF7A4D" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("throat", f'<path d="M-36-4L6-2L4 24L-30 22Z" fill="#6B1230"/>')
        + group("jaw", f'''<path d="M-46 9C-44 32-24 38-2 38C20 38 34 22 36 4L2 9Z" fill="{light}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>''' + tooth.format(9, 0))
        + group("body", f'''<path d="M-47 5C-47-22-28-35-4-35C22-35 37-20 37 2C37 8 34 12 30 14C18 10 8 6 2 5Z" fill="{base}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>
<path d="M22-26C32-20 35-8 34 2C34 6 32 9 29 11C18 8 14 5 8 3C24 0 30-10 22-26Z" fill="{deep}"/>
<path d="M-36-14C-31-23-22-28-12-29" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="6" stroke-linecap="round"/>''' + tooth.format(5, 14))
        + group("eye", f'<circle cx="-13" cy="-12" r="11.500" fill="#fff" stroke="{ink}" stroke-width="3.500"/>')
        + group("pupil", f'<circle cx="-16" cy="-11" r="7" fill="{INK}"/><circle cx="-18" cy="-14" r="2.800" fill="#fff"/>')
        + group("eyeShut", f'<path d="M-22-12Q-13-4-4-12" fill="none" stroke="{ink}" stroke-width="4.5" stroke-linecap="round"/>')
        + group("brow", f'<path d="M-26-22L-6-27" stroke="{ink}" stroke-width="6" stroke-linecap="round"/>')
        + group("flipper", f'<path d="M10 12C24 8 30 20 22 28C14 26 8 20 10 12Z" fill="#FF7A4D" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>'))


def frog():
    light, base, deep, ink = "#C6F77A", "#5CC83C", "#2E8F2C", "#155224"
    return (sides("foot", f'<path d="M-30 30C-46 30-50 42-40 44H-16C-12 36-20 28-30 30Z" fill="{base}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("body", both(f'<circle cx="-20" cy="-27" r="16" fill="{base}" stroke="{ink}" stroke-width="4.5"/>')
            + f'''<ellipse cy="8" rx="44" ry="35" fill="{base}" stroke="{ink}" stroke-width="4.5"/>
<path d="M34-13A42 33 0 1 1-41 18A44 35 0 0 0 34-13Z" fill="{deep}"/>
<ellipse cy="22" rx="27" ry="18" fill="{light}"/>
<path d="M-36-2C-33-10-28-15-22-18" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="6" stroke-linecap="round"/>''' + cheeks(33, 8))
        + group("cheeks", both(f'<circle cx="-32" cy="14" r="16" fill="{light}" stroke="{ink}" stroke-width="4.5"/>'))
        + eyes(20, -27, 11.5, ink)
        + group("mouth", f'<path d="M-22 5Q0 19 22 5" fill="none" stroke="{ink}" stroke-width="5" stroke-linecap="round"/>')
        + group("mouthOpen", f'<ellipse cy="13" rx="21" ry="17" fill="#7A1236" stroke="{ink}" stroke-width="4.5"/><path d="M-13 21Q0 10 13 21Q0 32-13 21Z" fill="#FF7FA0"/>'))


def peacock():
    """Its tail carries the colours that it gives to its neighbours."""
    light, base, deep, ink = RAMPS["blue"]
    colours = ("red", "yellow", "green", "yellow", "red")
    feather = '<path d="M0 14C-20-14-18-60 0-60C18-60 20-14 0 14Z" fill="#1FA58C" stroke="#0B4F4A" stroke-width="4.500" stroke-linejoin="round"/><circle cy="-41" r="10" fill="{0}"/><circle cy="-41" r="4.500" fill="{1}"/>'
    tail = "".join(group(f"feather{i}", f'<g transform="translate(0 14) rotate({angle})">{feather.format(RAMPS[ramp][1], RAMPS[ramp][3])}</g>')
                   for i, (angle, ramp) in enumerate(zip((-72, -37, 0, 37, 72), colours), 1))
    return (tail
        + group("body", f'''<path d="M0-26C14-26 18-16 17-6C17 4 27 10 27 24C27 38 14 44 0 44C-14 44-27 38-27 24C-27 10-17 4-17-6C-18-16-14-26 0-26Z" fill="{base}" stroke="{ink}" stroke-width="4.5"/>
<path d="M16-18C18 6 28 10 26 25C25 37 12 42 0 42C-8 42-16 39-20 35C8 38 20 20 16-18Z" fill="{deep}"/>
<ellipse cy="27" rx="14" ry="13" fill="{light}"/>''')
        + group("crest", f'<path d="M0-25V-38M-2-25L-9-36M2-25L9-36" stroke="{ink}" stroke-width="4" stroke-linecap="round"/><g fill="#FFC61F" stroke="{ink}" stroke-width="3"><circle cy="-41" r="4.500"/><circle cx="-11" cy="-38" r="4.500"/><circle cx="11" cy="-38" r="4.500"/></g>')
        + eyes(8, -11, 8, ink, 1)
        + group("beak", '<path d="M-5-4Q0-8 5-4L0 5Z" fill="#FFB52E" stroke="#8F4A00" stroke-width="3.500" stroke-linejoin="round"/>'))


def rabbit():
    """Gives a special bullet to whoever wakes it."""
    fur, shade, ink = "#FFFFFF", "#D9CDF2", "#75639C"
    return (sides("ear", f'<path d="M-8-18C-26-24-30-52-18-53C-6-54-2-34-4-20Z" fill="{fur}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/><path d="M-12-26C-21-34-22-46-17-47C-11-46-9-36-10-26Z" fill="#FFB3D4"/>')
        + group("body", f'''<ellipse cy="12" rx="37" ry="33" fill="{fur}" stroke="{ink}" stroke-width="4.5"/>
<path d="M28-8A35 31 0 1 1-34 22A37 33 0 0 0 28-8Z" fill="{shade}"/>''' + cheeks(25, 19, 7))
        + eyes(13.5, 6, 10.5, ink)
        + group("nose", f'<path d="M-5 14H5L0 19Z" fill="#FF6FA0" stroke="#FF6FA0" stroke-width="3" stroke-linejoin="round"/>')
        + group("mouth", f'<path d="M-7 22Q-3.500 27 0 21Q3.500 27 7 22" fill="none" stroke="{ink}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>')
        + group("laugh", f'<path d="M-8 22H8C8 34-8 34-8 22Z" fill="#8C2F5A" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/><rect x="-4" y="22" width="8" height="5" fill="#fff"/>')
        + sides("paw", f'<ellipse cx="-17" cy="39" rx="10" ry="8" fill="{fur}" stroke="{ink}" stroke-width="4.5"/>'))


def fleece(colour, edge):
    puffs = ((-28, 2, 17), (-22, -20, 16), (0, -29, 17), (22, -20, 16), (28, 2, 17), (20, 22, 16), (0, 28, 16), (-20, 22, 16))
    circles = "".join(f'<circle cx="{x}" cy="{y}" r="{r}"/>' for x, y, r in puffs)
    return f'<g fill="{edge}" stroke="{edge}" stroke-width="9">{circles}</g><g fill="{colour}">{circles}<circle r="30"/></g>'


def sheep(extra=""):
    """Half cloud: shakes smoke over its neighbours."""
    face, ink = "#F6CFA8", "#6B3F5E"
    return (group("wool", fleece("#FFFFFF", "#8E7DBE") + '<path d="M-34-16A15 15 0 0 1-20-30M-8-40A15 15 0 0 1 8-41" fill="none" stroke="#E3D8FA" stroke-width="5" stroke-linecap="round"/><path d="M40 8A14 14 0 0 1 30 18M32 28A13 13 0 0 1 20 36M8 42A13 13 0 0 1-8 41" fill="none" stroke="#C9BDE8" stroke-width="6" stroke-linecap="round"/>')
        + sides("ear", f'<path d="M-20-4C-38-14-44 4-32 8C-26 9-22 6-20 4Z" fill="{face}" stroke="{ink}" stroke-width="4.5" stroke-linejoin="round"/>')
        + group("face", f'<path d="M-22-6C-20-20 20-20 22-6C24 12 14 27 0 27C-14 27-24 12-22-6Z" fill="{face}" stroke="{ink}" stroke-width="4.5"/>' + cheeks(15, 11, 5) + f'<path d="M-5 14L0 17L5 14M0 17V20" fill="none" stroke="{ink}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>')
        + eyes(9.5, 0, 8.5, ink)
        + extra
        + group("curl", f'<g fill="#fff" stroke="#8E7DBE" stroke-width="4"><circle cx="-10" cy="-19" r="9"/><circle cx="10" cy="-19" r="9"/><circle cy="-23" r="11"/></g><path d="M-7-16H7V-23H-7Z" fill="#fff"/>'))


def scholar():
    """Hides letters in its smoke."""
    glasses = group("glasses", '<g fill="none" stroke="#35247E" stroke-width="4"><circle cx="-10" r="11.500"/><circle cx="10" r="11.500"/></g>')
    cap = group("cap", '<path d="M-18-26V-36H18V-26C8-20-8-20-18-26Z" fill="#4C58E0" stroke="#161463" stroke-width="4" stroke-linejoin="round"/><path d="M0-52L36-40L0-28L-36-40Z" fill="#6C78F5" stroke="#161463" stroke-width="4.500" stroke-linejoin="round"/>') \
        + group("tassel", '<path d="M0-40L26-35V-24" fill="none" stroke="#FFC42E" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/><circle cx="26" cy="-21" r="5" fill="#FFC42E" stroke="#8F4A00" stroke-width="3"/>')
    return sheep(glasses) + cap


def egg(shell, edge, mark, mark_edge):
    """A bird to be freed: a whole egg that cracks, opens and lets it look out.
    The puppet shows what fits the stage."""
    light, base, deep, ink = RAMPS["yellow"]
    outline = "M0-46C24-46 39-12 39 8C39 32 22 45 0 45C-22 45-39 32-39 8C-39-12-24-46 0-46Z"
    teeth = "L-26-4L-13 8L0-4L13 8L26-4L39 8"
    spots = f'<g fill="{mark}" stroke="{mark_edge}" stroke-width="2">' + "".join(
        f'<path d="M0-7L2-2L7-2L3 1.500L5 6.500L0 3.500L-5 6.500L-3 1.500L-7-2L-2-2Z" transform="translate({x} {y}) scale({size})"/>'
        for x, y, size in ((-17, -12, 1), (13, -26, .9), (21, 18, 1.1), (-8, 25, 1.2))) + "</g>"

    def piece(clip, path):
        return f'''<clipPath id="{clip}"><path d="{path}"/></clipPath>
<g clip-path="url(#{clip})"><path d="{outline}" fill="{shell}"/><path d="M27-22C44 10 30 40-6 42C-24 42-36 32-38 14C-34 60 60 54 39-4Z" fill="{edge}" fill-opacity=".35"/>{spots}
<path d="M-28-6C-26-20-18-32-9-36" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/></g>
<path d="{path}" fill="none" stroke="{edge}" stroke-width="4.500" stroke-linejoin="round"/>'''

    return (sides("wing", f'<path d="M-30 0C-50-6-52 12-38 20C-34 16-30 10-30 0Z" fill="{base}" stroke="{ink}" stroke-width="4.500" stroke-linejoin="round"/>')
        + group("chick", f'<path d="M-4-34C-8-46 4-48 3-40C8-46 14-38 5-33Z" fill="{base}" stroke="{ink}" stroke-width="4" stroke-linejoin="round"/>' + ball("yellow", 33, 33, 0) + cheeks(22, 7))
        + eyes(13, -6, 11, ink)
        + group("beak", '<path d="M-7 4Q0-3 7 4L0 13Z" fill="#FF8420" stroke="#862900" stroke-width="3.500" stroke-linejoin="round"/>')
        + group("shell", piece("low", f"M-39 8{teeth}C39 32 22 45 0 45C-22 45-39 32-39 8Z"))
        + group("cap", piece("high", f"M-39 8{teeth}C39-12 24-46 0-46C-24-46-39-12-39 8Z"))
        + group("egg", piece("whole", outline))
        + group("crack", f'<path d="M-37-3L-24 4L-14-8L-2 3L8-9L20 1L27-7M-2 3L-7 14" fill="none" stroke="{edge}" stroke-width="4.500" stroke-linecap="round" stroke-linejoin="round"/>'))


CREATURES = {"Owl": owl, "Bat": bat, "Ghost": ghost, "Slime": slime, "Spider": spider, "PufferFish": puffer, "Octopus": octopus,
             "Monkey": monkey, "Piranha": piranha, "Frog": frog, "Peacock": peacock, "Rabbit": rabbit, "Sheep": sheep, "ScholarSheep": scholar}


def make():
    for name, draw in CREATURES.items():
        picture(f"Play/{name}", 124 if name == "Peacock" else 112, draw(), parts=True)
    picture("Play/Pot", 112, egg("#FFF4DC", "#A8643C", "#FF8FB5", "#D9557F"), parts=True)
    big = egg("#E6F7FF", "#3D62B0", "#FFD54A", "#D98E00").replace("<g id=", '<g transform="scale(2.7)" id=')
    picture("Play/BigPot", 304, big, parts=True)


if __name__ == "__main__":
    make()
