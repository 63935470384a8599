// Furniture and the shell of a room, in centimetres. Every piece faces -z.
import { bouquet } from './nature'
import {
  across,
  alpha,
  around,
  ball,
  barrel,
  blur,
  cells,
  chance,
  clip,
  darker,
  dot,
  down,
  fade,
  glow,
  grain,
  lerp,
  lighter,
  mix,
  oval,
  path,
  radial,
  rect,
  ruffle,
  slant,
  stroke,
  times,
  transform,
  WHITE,
  type Art,
  type Range,
} from './svg'
import { ring, View, type Model, type Spot } from './view'

/**
 * The pieces derive their shading from these colours with darker and lighter, so one entry sets a
 * whole family of tones. On the bed, for example, fabric colours the frame and headboard, and
 * accent the front pillows and the throw.
 */
export interface Palette {
  wall: string
  panel: string
  floor: string
  wood: string
  fabric: string
  accent: string
}

export const BRASS = '#cfa559'
export const LINEN = '#fcfaf6'
export const INK = '#2b2e36'

/**
 * The point given is the middle of the bottom edge, and half is half the width. The pillow leans
 * back as it rises, by 14 at full height, so one set at z = 74 has its top at z = 88.
 */
export function pillow(v: View, x: number, y: number, z: number, half: number, height: number, colour: string): Art {
  // Maps pillow units to picture coordinates: side runs from -1 to 1 and up from 0 to 1.
  const at = (side: number, up: number) => v.at([x + side * half, y + up * height, z + up * 14]).join(' ')
  // Control points beyond those ranges give the stuffed look: 1.1 bulges the sides, -0.1 sags the
  // bottom and 1.06 lifts the top. The path ends where it began, so it needs no closing command.
  const outline = `M${at(-1, 0.04)}Q${at(0, -0.1)} ${at(1, 0.04)}Q${at(1.1, 0.5)} ${at(1, 1)}Q${at(0.9, 0.97)} ${at(0.6, 1)}Q${at(0, 1.06)} ${at(-0.6, 1)}Q${at(-0.9, 0.97)} ${at(-1, 1)}Q${at(-1.1, 0.5)} ${at(-1, 0.04)}`
  return [blur(3, transform('translate(3 2)', path(outline, '#20182848'))), path(outline, ball(colour, 0.22))]
}

/**
 * The feet stand at the given x and z and the tops are drawn in to 94 percent, so a foot at 60
 * leads to a top at 56.4. Callers pass a height slightly above the underside of the piece, such as
 * 42 for a seat that starts at 40, so that the body painted afterwards hides the ends.
 */
export const legs = (v: View, x: number, z: number, height: number, colour: string, width = 3.5) =>
  [-x, x].map(a => [-z, z].map(b => v.line([a, 0, b], [a * 0.94, height, b * 0.94], colour, width)))

export const bed =
  (p: Palette, half: number): Model =>
  v => {
    // A half width above 70 makes a double bed. For 80 the two pillow sets are centred on -40 and
    // 40, while a single bed has one set at 0.
    const sleepers = cells([-half, half], half > 70 ? 2 : 1).map(place => lerp(place, 0.5))
    // The cover reaches 4 beyond the mattress on both sides, and the folds and the throw are
    // measured from this range.
    const x: Range = [-half - 4, half + 4]
    // The head is at +z and the foot towards the viewer, so painting runs from headboard to
    // pillows to cover. The pillows also come forward, from z = 74 to 56 to 36, and the accent
    // ones move in to three quarters of their offset. The throw lies at 61, just over the cover
    // that ends at 60.
    return [
      v.shadow([-half - 4, half + 12], [-110, 100], 0.5),
      v.box([-half - 10, half + 10], [0, 126], [98, 105], darker(p.fabric, 0.2)),
      cells([-half - 9, half + 9], Math.round(half / 15)).map(part =>
        v.cushion(part, [40, 125], [92, 99], p.fabric, 5),
      ),
      v.cushion([-half, half], [0, 32], [-102, 92], darker(p.fabric, 0.15), 4),
      v.cushion([-half, half], [28, 56], [-100, 92], LINEN),
      sleepers.map(at => [pillow(v, at, 58, 74, 40, 44, '#f1ede6'), pillow(v, at, 56, 56, 38, 36, LINEN)]),
      sleepers.map(at => pillow(v, at * 0.75, 56, 36, 21, 30, p.accent)),
      v.cushion(x, [18, 60], [-108, 20], LINEN, 15),
      v.cushion([x[0] - 1, x[1] + 1], [57, 64], [-6, 24], WHITE, 6),
      blur(
        2,
        times(7, i =>
          v.line([lerp(x, 0.08 + i * 0.14), 48, -108], [lerp(x, 0.06 + i * 0.145), 21, -108], '#5a54681a', 2.5),
        ),
        v.line([x[0] + 4, 60, -9], [x[1], 60, -9], '#5a546840', 2),
      ),
      v.side(x[1] + 1, [17, 58], [-86, -38], down(darker(p.accent, 0.12), darker(p.accent, 0.35))),
      v.face(
        [
          [x[0], 59, -86],
          [x[0] + 6, 61, -86],
          [x[1] - 5, 61, -86],
          [x[1] + 1, 57, -86],
          [x[1] + 1, 57, -38],
          [x[1] - 5, 61, -38],
          [x[0] + 5, 61, -38],
        ],
        across(lighter(p.accent, 0.25), p.accent),
      ),
      [-81, -43].map(z => v.line([x[0] + 5, 61, z], [x[1] - 5, 61, z], lighter(p.accent, 0.5), 0.8)),
    ]
  }

/**
 * The foot is at y = 0 and the top of the shade at y = -100, so the size given to put is the
 * lamp's height in centimetres. The glow comes first to stay behind the lamp.
 */
export const tableLamp = (): Art => [
  glow(0, -72, 170, '#ffd596', 0.75),
  path('M-4-52Q-20-18-10 0H10Q20-18 4-52Z', barrel(BRASS)),
  path('M-22-100H22L31-54Q0-48-31-54Z', across('#ffe6b5', '#fffbee', '#ffdfa3')),
]

export const floorLamp = (): Art => [
  glow(0, -88, 60, '#ffd596', 0.75),
  oval(0, 0, 9, 1.8, INK),
  rect(-0.6, -82, 1.2, 82, BRASS),
  path('M-9-100H9L13-81Q0-79-13-81Z', across('#ffe6b5', '#fffbee', '#ffdfa3')),
]

/**
 * The seam near 33 splits the front into two drawers, and the handles sit close to their middles.
 * They are drawn at z = -21, one in front of the cabinet face.
 */
export const nightstand =
  (p: Palette): Model =>
  v => [
    v.shadow([-26, 30], [-22, 20]),
    legs(v, 21, 16, 18, INK, 2.5),
    v.box([-25, 25], [16, 50], [-20, 20], p.wood),
    v.front([-24, 24], [32.5, 33.5], -20, darker(p.wood, 0.5)),
    [25, 42].map(y => v.front([-6, 6], [y, y + 1.2], -21, BRASS)),
    v.put([0, 50, 0], 56, tableLamp()),
  ]

export const sofa =
  (colour: string, seats: number, accent?: string): Model =>
  v => {
    // Each seat is 62 wide, so three seats give a half width of 93, with the arms outside that.
    const half = seats * 31
    // The eye is measured in the sofa's own frame, so this tells which arm is closer even after
    // the sofa is turned. An eye exactly on the centre line counts as the left side.
    const near = v.eye[0] > 0 ? 1 : -1
    const arm = (side: number) => v.cushion(around(side * (half + 6), 7), [14, 60], [-38, 36], colour, 7)
    const back = v.cushion([-half - 6, half + 6], [16, 84], [22, 40], colour)
    const places = cells([-half, half], seats)
    // Nothing sorts the parts by depth, so the order follows the eye. Seen from the front the back
    // comes first, from behind it comes last and covers the seats. The far arm precedes the near
    // one, and the seats run towards the near side. Reversing places changes it in place, which is
    // harmless because it is built anew on each call. Accent pillows are left out unless the eye
    // is in front of the centre.
    return [
      v.shadow([-half - 14, half + 22], [-42, 42]),
      legs(v, half + 4, 32, 16, '#4a3628'),
      v.eye[2] < 22 && back,
      arm(-near),
      v.cushion([-half, half], [14, 30], [-36, 24], darker(colour, 0.1), 3),
      (near > 0 ? places : places.reverse()).map(place =>
        v.cushion(place, [28, 45], [-40, 22], lighter(colour, 0.06), 7),
      ),
      accent &&
        v.eye[2] < 0 &&
        (seats > 1 ? [-half + 26, half - 26] : [0]).map(x => pillow(v, x, 45, 4, 20, 33, accent)),
      arm(near),
      v.eye[2] >= 22 && back,
    ]
  }

export const chair =
  (colour: string): Model =>
  v => {
    const parts = [
      v.cushion([-22, 22], [46, 92], [18, 25], colour, 9),
      v.cushion([-23, 23], [40, 49], [-22, 22], colour, 6),
    ]
    // The backrest starts at z = 18. An eye in front of that plane sees the seat over the
    // backrest, and from behind the order is reversed, as for rows of chairs turned away from the
    // viewer.
    return [
      v.shadow([-24, 26], [-22, 24], 0.22),
      legs(v, 20, 20, 42, '#4a3628', 3),
      v.eye[2] < 18 ? parts : parts.reverse(),
    ]
  }

/**
 * The handle is stroked before the body so that the body covers its ends.
 */
export const cup = (): Art => [
  oval(0, 0, 70, 14, '#e9e4dc'),
  stroke('M42-62Q82-62 36-22', LINEN, 9),
  path('M-46-76H46Q44-4 0-4-44-4-46-76', barrel(LINEN)),
  oval(0, -76, 44, 10, '#a5602c'),
]

/**
 * The top surface is at 43, where both flowers and cup stand. The cup is nearer the viewer, at z =
 * -16, and so it is painted after the flowers.
 */
export const coffeeTable =
  (flowers: string): Model =>
  v => [
    v.shadow([-36, 42], [-34, 34], 0.3),
    legs(v, 24, 24, 40, BRASS, 2.2),
    v.drum(0, [39, 43], 0, 42, '#f3efe8'),
    v.put([-8, 43, 8], 42, bouquet(flowers)),
    v.put([16, 43, -16], 9, cup()),
  ]

export const bench =
  (colour: string): Model =>
  v => [
    v.shadow([-66, 76], [-22, 20], 0.35),
    legs(v, 60, 15, 30, BRASS, 2.5),
    v.cushion([-68, 68], [28, 43], [-20, 20], colour, 6),
  ]

/**
 * The border line is inset by 14 on every side, so a rug must be more than 28 in both directions
 * or the inner outline turns inside out. It lies at floor level and has to be drawn before the
 * furniture on it.
 */
export const rug = (v: View, x: Range, z: Range, colour: string): Art => [
  grain('.04 .14', 0.12, v.flat(x, 0, z, colour)),
  stroke(`${v.flatOutline([x[0] + 14, x[1] - 14], 0, [z[0] + 14, z[1] - 14])}Z`, alpha(lighter(colour, 0.6), 0.7), 2),
]

/**
 * The spot is the centre of the globe, not the end of the cord, and size is the globe's diameter.
 * The cord is drawn first so that the globe and its cap hide the lower end.
 */
export const pendant = (v: View, [x, y, z]: Spot, ceiling: number, size = 26): Art => [
  v.line([x, y, z], [x, ceiling, z], '#8a7448', 0.7),
  v.put(
    [x, y, z],
    size,
    glow(0, 0, 210, '#ffd596', 0.6),
    dot(0, 0, 50, radial(WHITE, '#fff6dc', '#ffd68f')),
    rect(-14, -58, 28, 14, BRASS, 4),
  ),
]

export const chandelier = (v: View, [x, y, z]: Spot, ceiling: number, radius: number): Art => [
  v.put([x, y + 20, z], radius, glow(0, 0, 260, '#ffdca0', 0.7)),
  times(3, tier => {
    // The tiers shrink and drop together: for radius 120 they measure 120, 86.4 and 52.8, at 44,
    // 22 and 0 above the given point. The rods hang 19 further, so the lowest reach below y. On
    // the top tier every tenth spot also gets a wire that meets the others at the ceiling.
    const rim = ring([x, y + 44 - tier * 22, z], radius * (1 - tier * 0.28))
    return [
      rim.map((spot, i) => [
        tier === 0 && i % 10 === 0 && v.line(spot, [x, ceiling, z], BRASS, 0.7),
        v.line(spot, [spot[0], spot[1] - 19, spot[2]], i % 2 ? '#fffaea' : '#f5d391', 4),
      ]),
      stroke(`${v.outline(rim)}Z`, BRASS, 2),
    ]
  }),
]

/** A framed abstract landscape on the wall at z = 0. */
export function painting(v: View, x: Range, y: Range, colour: string): Art {
  // The frame is 2 wide, so the canvas and the hills stop that far inside it.
  const inner: Range = [x[0] + 2, x[1] - 2]
  // The three hills have mean heights of 0.55, 0.39 and 0.23 of the picture, and each lower one is
  // painted over the one before. The two waves add at most 0.13, so the highest crest stays below
  // 0.68. Lightening falls from 0.55 to 0.28 to 0.01 at the crests, which makes the front hill the
  // strongest in colour.
  return [
    blur(3, v.front([x[0] + 2, x[1] + 3], [y[0] - 4, y[1]], 0, '#00000040')),
    v.box(x, y, [-3, 0], BRASS),
    v.front(inner, [y[0] + 2, y[1] - 2], -3, '#faf4e8'),
    v.put([lerp(x, 0.7), lerp(y, 0.72), -3], y[1] - y[0], dot(0, 0, 11, '#e8a05e')),
    times(3, layer =>
      v.face(
        [
          [inner[0], y[0] + 2, -3],
          ...times(31, (i): Spot => [
            lerp(inner, i / 30),
            lerp(y, 0.55 - layer * 0.16 + Math.sin(i / 3.6 + layer * 2.2) * 0.1 + Math.sin(i / 1.7 + layer) * 0.03),
            -3,
          ]),
          [inner[1], y[0] + 2, -3],
        ],
        down(lighter(colour, 0.55 - layer * 0.27), lighter(colour, 0.85 - layer * 0.3)),
      ),
    ),
  ]
}

/**
 * The dark backing shows through the gaps, so it has to come first. Slat width is fitted to the
 * range: 1040 divided by 9 rounds to 116 slats. Their faces are at z = -2, and anything hung on
 * them needs to be further forward.
 */
export const slats = (v: View, x: Range, height: number, colour: string): Art => [
  v.front(x, [0, height], 0, darker(colour, 0.38)),
  cells(x, Math.round((x[1] - x[0]) / 9), 0.14).map((slat, i) =>
    v.front(slat, [0, height], -2, down(lighter(colour, 0.12 + (i % 3) * 0.04), darker(colour, 0.14))),
  ),
]

/**
 * The veins are diagonal strokes in picture units, 85 apart, and are cut to the projected wall
 * outline. They do not shrink with distance, unlike the slab joints, which are placed on the wall
 * about every 100.
 */
export const marble = (v: View, x: Range, height: number, colour: string): Art => [
  v.front(x, [0, height], 0, slant(lighter(colour, 0.15), darker(colour, 0.1))),
  clip(
    v.frontOutline(x, [0, height], 0),
    ruffle(
      '.012',
      90,
      0.5,
      times(16, i => stroke(`M${i * 85 - 400} -50l420 600`, alpha(mix(colour, '#8d8578', 0.8), 0.4), 0.8 + (i % 3))),
    ),
  ),
  cells(x, Math.round((x[1] - x[0]) / 100)).map(([at]) => v.line([at, 0, 0], [at, height, 0], '#00000020', 0.8)),
]

/**
 * Each fold is about 11 wide and reaches 0.6 into the next, which hides hairline gaps between
 * neighbours. Hems alternate between 2 and 3 above the floor. The cloth is at z = -10 so that it
 * clears the window bars at -4.
 */
const curtain = (v: View, x: Range, height: number, colour: string): Art =>
  cells(x, Math.round((x[1] - x[0]) / 11)).map(([from, to], i) =>
    v.front(
      [from, to + 0.6],
      [2 + (i % 2), height],
      -10,
      across(darker(colour, 0.2), lighter(colour, 0.2), darker(colour, 0.06)),
    ),
  )

/** A tall window in the wall at z = 0, with drapes when they are given a colour. */
export function glazing(v: View, x: Range, height: number, outlook: Art, drapes?: string): Art {
  // The opening leaves 12 below and 14 above, so the height passed in is that of the wall and not
  // of the glass.
  const y: Range = [12, height - 14]
  const opening = v.frontOutline(x, y, 0)
  // The outlook is clipped to the opening without being projected, so it must already be drawn in
  // picture coordinates. Cells supply the left edge of each pane and x[1] adds the final bar: a
  // window 560 wide has 5 panes and 6 bars. Sunlight divides its range by the same 115, so equal
  // ranges give matching patches. Sheer curtains go under the coloured drapes, which reach past
  // the opening on both sides.
  return [
    blur(16, path(opening, '#ffffff70')),
    clip(opening, outlook, path(opening, slant('#ffffff30', '#ffffff00', '#ffffff20'))),
    [...cells(x, Math.round((x[1] - x[0]) / 115)).map(([at]) => at), x[1]].map(at =>
      v.box(around(at, 1.8), y, [-4, 0], '#4d5057'),
    ),
    y.map(at => v.front(x, around(at, 2.5), -4, '#4d5057')),
    drapes && [
      fade(0.55, curtain(v, [x[0] + 15, x[0] + 50], height, WHITE), curtain(v, [x[1] - 55, x[1] - 15], height, WHITE)),
      curtain(v, [x[0] - 25, x[0] + 20], height, drapes),
      curtain(v, [x[1] - 22, x[1] + 22], height, drapes),
    ],
  ]
}

/**
 * The depth is not part of the options: shell uses 1100 for every room, so the eye and the
 * furniture have to be placed with that in mind.
 */
export interface Shell {
  x: Range
  height: number
  wall: string
  floor: string
  flooring: 'planks' | 'tiles'
}

/** Floor, ceiling and three walls; the back wall stands at z = 0. */
export function shell(v: View, { x, height, wall, floor, flooring }: Shell): Art {
  // One generator serves the whole floor and is called once per board or tile to pick its shade.
  const roll = chance(height)
  const z: Range = [-1100, 0]
  const [width, length] = flooring === 'planks' ? [19, 150] : [90, 90]
  // Walls are darker at the top and darkest at the bottom. The side walls pass 0.07 and come out a
  // little darker than the back wall, which makes the corners visible.
  const paint = (shade: number) => down(darker(wall, shade + 0.06), darker(wall, shade), darker(wall, shade + 0.12))
  // Two plain rectangles meeting at the horizon fill the 900 wide picture first, so areas the
  // walls and floor pieces do not reach still have a colour. The walls follow the floor and hide
  // boards that run past z = 0, and skirting, corner shading and ceiling lights lie on top.
  return [
    rect(0, 0, 900, v.horizon, down(darker(lighter(wall, 0.4), 0.1), lighter(wall, 0.45), wall)),
    rect(0, v.horizon, 900, 600, darker(floor, 0.25)),
    cells(x, Math.round((x[1] - x[0]) / width), 0.008).map((strip, i) =>
      times(Math.ceil(1100 / length), k => {
        // Neighbouring plank rows are shifted by 0, 50 and 100 so that their ends do not line up.
        // With the largest shift the first board starts at z = 100, behind the back wall, and the
        // eighth ends at exactly -1100, so the floor stays covered. The 0.8 taken off each length
        // leaves the joint.
        const far = -k * length + (flooring === 'planks' ? (i % 3) * 50 : 0)
        return v.flat(strip, 0, [far - length + 0.8, far], mix(lighter(floor, 0.08), darker(floor, 0.1), roll()))
      }),
    ),
    v.front(x, [0, height], 0, paint(0)),
    x.map(at => v.side(at, [0, height], z, paint(0.07))),
    v.front(x, [0, 9], 0, darker(wall, 0.3)),
    x.map(at => v.side(at, [0, 9], z, darker(wall, 0.35))),
    blur(7, v.flat(x, 0, [-16, 0], '#1c142040'), v.flat(x, height, [-34, -6], '#ffe2adc0')),
    v.flat(x, height, [-24, -21], '#fff7e0'),
    cells(x, Math.round((x[1] - x[0]) / 140)).map(cell =>
      [-80, -240, -400].map(depth => [
        v.disc([lerp(cell, 0.5), height, depth], 7, '#b5a88f'),
        v.disc([lerp(cell, 0.5), height, depth], 5, '#fffdf2'),
      ]),
    ),
  ]
}

/** Patches of sun on the floor in front of a window in the wall at z = 0. */
export const sunlight = (v: View, x: Range, strength = 0.34) =>
  blur(
    3,
    cells(x, Math.round((x[1] - x[0]) / 115), 0.05).map(([from, to]) =>
      v.face(
        [
          [from, 0, -14],
          [to, 0, -14],
          [to - 90, 0, -290],
          [from - 90, 0, -290],
        ],
        alpha('#fff3d2', strength),
      ),
    ),
  )

/**
 * One pool of light is centred in each cell of roughly 130, so a range of 200 gets two and one
 * below 65 gets none. The lights sit 50 below the given height and at z = -3, just in front of
 * slats, so call this after the wall covering.
 */
export const wallWash = (v: View, x: Range, height: number): Art =>
  cells(x, Math.round((x[1] - x[0]) / 130)).map(cell =>
    v.put([lerp(cell, 0.5), height - 50, -3], 100, transform('scale(.7 1)', glow(0, 0, 90, '#ffe6b8', 0.5))),
  )
