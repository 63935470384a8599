// Architecture and street furniture. Models in perspective are measured in decimetres.
import { lit, type Light } from './nature'
import {
  across,
  alpha,
  around,
  ball,
  barrel,
  cells,
  chance,
  clip,
  cycle,
  darker,
  dot,
  down,
  glow,
  grain,
  lerp,
  lighter,
  mix,
  oval,
  path,
  put,
  radial,
  rect,
  shadow,
  slant,
  stroke,
  times,
  WHITE,
  type Art,
  type Range,
} from './svg'
import { QUARTER, View, type Model, type Spot } from './view'

const LAMPLIGHT = ['#ffd98f', '#ffe9b8', '#f7bd6e', '#ffdfa0']
export const warmGlass = () => down('#f3ae58', '#ffd98f', '#fff0c8')

/**
 * y counts up from the ground and z grows away from the viewer, so details that stand out from a
 * front use negative z. floors overrides the storey count that facade derives from the height.
 */
interface Block {
  x: Range
  y: Range
  z: Range
  style: 'glass' | 'stone' | 'balcony' | 'lobby'
  colour: string
  floors?: number
}

/**
 * Draws one wall on the plane z = 0 of the view it is given, with x running along the wall, so
 * block can reuse it for the sides by turning the view. shade darkens wall and glass together.
 */
function facade(v: View, x: Range, { y, style, colour, floors }: Block, light: Light, shade: number): Art {
  // Width, height and shade feed the seed, so the faces of one block differ: a front ending at x
  // 110 and y 760 uses 870, its side 170 deep uses 170 + 760 + 13 = 943.
  const roll = chance(x[1] + y[1] + shade * 50)
  const wall = darker(lit(light, colour), shade)
  const glass = darker(mix(cycle(light.sky, 0), '#2b5a78', 0.55), shade)
  const rows = cells(y, floors ?? Math.round((y[1] - y[0]) / 30))
  // Glass has the narrowest bays: a wall 220 wide gets 13 in glass (220 / 17) but 9 in stone (220
  // / 24). A very narrow wall still gets one.
  const bays = (inset: number) =>
    cells(x, Math.max(1, Math.round((x[1] - x[0]) / (style === 'glass' ? 17 : style === 'stone' ? 24 : 38))), inset)
  const pane = (bay: Range, row: Range) => {
    // The sine drifts slowly over the wall, so neighbouring panes reflect alike, and the roll
    // keeps them from matching exactly. Glass walls add sky with height, 0.25 at 650; on a very
    // tall one the sum can pass 1, hence the Math.min below.
    const skyShown =
      0.25 + 0.2 * Math.sin(bay[0] / 60 + row[0] / 85) + roll(0, 0.14) + (style === 'glass' ? row[0] / 2600 : 0)
    return v.front(
      bay,
      row,
      0,
      roll() < light.lit * (style === 'glass' ? 0.62 : 1)
        ? mix(cycle(LAMPLIGHT, roll(0, 4)), glass, roll(0, 0.3))
        : mix(glass, darker(light.haze, shade), Math.min(1, skyShown)),
    )
  }
  // Returns before any pane is drawn, so floors has no effect on a lobby. Bays without an inset
  // share their edges, and a post covers each joint.
  if (style === 'lobby')
    return [
      v.front(x, y, 0, warmGlass()),
      bays(0).map((bay, i) => [
        v.put([lerp(bay, 0.5), lerp(y, 0.72), 0], 100, glow(0, 0, 14, WHITE, 1)),
        v.front([lerp(bay, 0.25), lerp(bay, 0.8)], [y[0], y[0] + 6 + (i % 3) * 3], 0, '#a5683a88'),
        v.front(around(lerp(bay, 0.5), 0.4), y, 0, '#6b4a30'),
        v.front(around(bay[0], 2.2), y, 0, wall),
      ]),
      v.front(x, around(lerp(y, 0.6), 0.4), 0, '#6b4a30'),
    ]
  // Painted from the wall outwards. The balcony fronts at -11 are partly transparent, so the
  // windows must already be there to show through.
  return [
    v.front(x, y, 0, down(lighter(wall, 0.08), darker(wall, 0.08))),
    rows.map(row =>
      bays(style === 'glass' ? 0.04 : style === 'stone' ? 0.2 : 0.1).map(bay => [
        pane(bay, [lerp(row, style === 'stone' ? 0.24 : 0.1), lerp(row, style === 'glass' ? 0.98 : 0.85)]),
        style !== 'glass' && v.front(bay, [lerp(row, 0.76), lerp(row, 0.85)], 0, '#1a203850'),
      ]),
    ),
    style === 'stone' && bays(0).map(([at]) => v.box([at, at + 2.5], y, [-2.5, 0], lighter(wall, 0.12))),
    style === 'balcony' &&
      rows.map(([floor]) => [
        v.box(x, [floor - 1, floor + 3], [-11, 0], wall),
        v.front(x, [floor + 3, floor + 12], -11, alpha(lit(light, '#bfe8ec'), 0.42)),
        v.front(x, [floor + 11.5, floor + 12.3], -11, wall),
      ]),
  ]
}

/**
 * Draws only the faces that can be seen. Each side gets a view moved to one of its corners and
 * turned by a quarter, in which x runs over the depth from 0.
 */
export function block(v: View, light: Light, shape: Block): Art {
  const { x, y, z, colour, style } = shape
  const depth: Range = [0, z[1] - z[0]]
  // Balcony slabs stand out by 11, so an eave of 12 still covers them.
  const eave = style === 'balcony' ? 12 : style === 'lobby' ? 16 : 2
  const roof = v.box(
    [x[0] - eave, x[1] + eave],
    [y[1], y[1] + 6],
    [z[0] - eave, z[1] + eave],
    lit(light, style === 'glass' ? lighter(colour, 0.4) : colour),
  )
  // A side shows only when the eye is beyond its edge, so at most one of the two is drawn, and
  // neither when the eye is between x[0] and x[1].
  const walls = [
    v.eye[0] > x[1] && facade(v.from(x[1], z[0], -QUARTER), depth, shape, light, 0.26),
    v.eye[0] < x[0] && facade(v.from(x[0], z[1], QUARTER), depth, shape, light, 0.26),
    facade(v.from(0, z[0]), x, shape, light, 0),
  ]
  // From below, the walls have to cover the roof slab; from above, the slab covers the tops of the
  // walls. With the eye at 62, a block ending at 44 gets its walls first and one ending at 94 its
  // roof first.
  return v.eye[1] < y[1] ? [roof, walls] : [walls, roof]
}

/**
 * distance runs from 0, with full contrast, to 1, lost in the haze. Callers that layer two
 * skylines draw the more distant one first.
 */
export function skyline(base: number, height: number, light: Light, distance: number, seed: number): Art {
  const roll = chance(seed)
  return times(30, i => {
    // 11 and 30 share no factor, so each slot is used once while the order jumps about: i = 0, 1,
    // 2 lands at -50, 313, 676. Slots are 33 apart and widths reach 46, so neighbours can overlap.
    // Squaring the roll favours low towers: 0.5 gives 0.44 of the height.
    const [x, width, tall] = [((i * 11) % 30) * 33 - 50, roll(24, 46), height * (0.25 + roll() ** 2 * 0.75)]
    const colour = mix(lit(light, cycle(['#5f89ad', '#8ba3b8', '#4b7196'], i)), light.haze, distance)
    // Lit windows take rolls from the same source as the tower sizes, so one seed gives different
    // towers by day and by night.
    return [
      i % 3 === 0 && [
        rect(x + width * 0.2, base - tall - 9, width * 0.6, 10, colour),
        rect(x + width / 2, base - tall - 26, 1.2, 20, colour),
      ],
      rect(x, base - tall, width, tall, down(colour, mix(colour, light.haze, 0.45))),
      rect(x + width * 0.7, base - tall, width * 0.3, tall, alpha('#14203c', 0.16 * (1 - distance))),
      times(Math.floor(tall / 7), row =>
        light.lit > 0.3
          ? times(
              4,
              bay =>
                roll() < light.lit * 0.55 &&
                rect(
                  x + 2 + (bay * (width - 3)) / 4,
                  base - tall + 4 + row * 7,
                  width / 7,
                  2.4,
                  alpha('#ffdf9e', 1 - distance),
                ),
            )
          : rect(x + 2, base - tall + 4 + row * 7, width - 4, 1.6, alpha(WHITE, 0.3 * (1 - distance))),
      ),
    ]
  })
}

export const televisionTower = (light: Light): Art => {
  const steel = lit(light, '#e9eef5')
  return [
    path('M-7 0Q-1.5-30-1.4-68H1.4Q1.5-30 7 0H4Q0-14-4 0Z', barrel(steel)),
    path('M-.9-70-.15-100H.15L.9-70Z', steel),
    light.lit > 0.3 && glow(0, -68, 20, '#ffc9a0'),
    path('M-2-62-7-67-6-71-2-74H2L6-71 7-67 2-62Z', barrel(steel)),
    rect(-6.6, -69.6, 13.2, 2.2, light.lit > 0.3 ? '#ffdf9e' : '#4684b3', 1),
    oval(0, -79, 2.6, 1.5, barrel(steel)),
  ]
}

/** A house with a glazed gable towards the viewer, centred on the origin. */
export const chalet =
  (light: Light, half: number, wall: number, ridge: number, timber = '#9a6238'): Model =>
  v => {
    // side is the flank turned to the eye, 1 on the right and -1 on the left. An eye at exactly 0
    // gives 0, which folds side wall and roof onto the middle, so a view must be at least slightly
    // off centre.
    const [wood, depth, side] = [lit(light, timber), half * 2.2, Math.sign(v.eye[0])]
    const heightAt = (x: number) => lerp([ridge, wall], Math.abs(x) / half)
    // The gable's outline, drawn in by inset. Glass in gable(7) over wood in gable(0) leaves a
    // timber frame, and the 8 at the foot is the height of the plinth.
    const gable = (inset: number): Spot[] => [
      [inset - half, 8, 0],
      [half - inset, 8, 0],
      [half - inset, wall - inset * 0.2, 0],
      [0, ridge - inset * 1.3, 0],
      [inset - half, wall - inset * 0.2, 0],
    ]
    const slope = (sign: number, fill: string) =>
      v.face(
        [
          [0, ridge + 3, -12],
          [0, ridge + 3, depth],
          [sign * (half + 12), heightAt(half + 12) + 3, depth],
          [sign * (half + 12), heightAt(half + 12) + 3, -12],
        ],
        fill,
      )
    // Back to front: undersides of the roof, side wall, gable, balcony, tiled top. The top is
    // drawn only if the eye lies above that roof plane. With half 66, wall 60, ridge 128 and an
    // eye at x 190, height 26, 190 * 68 = 12920 exceeds 102 * 66 = 6732, so it shows.
    return [
      slope(-side, darker(wood, 0.5)),
      slope(side, darker(wood, 0.5)),
      v.side(side * half, [0, wall], [0, depth], darker(wood, 0.3)),
      cells([0, depth], 4, 0.25).map(bay => v.side(side * half, [wall * 0.35, wall * 0.7], bay, warmGlass())),
      v.face(gable(0), wood),
      v.face(gable(7), warmGlass()),
      v.put([0, wall, 0], 100, glow(0, 0, half * 0.7, WHITE, 0.8)),
      cells([-half, half], 5, 0.22).map((bay, i) => v.front(bay, [8, 15 + (i % 2) * 4], 0, '#99592f88')),
      cells([-half, half], 6)
        .slice(1)
        .map(([x]) => v.front(around(x, 1.2), [8, heightAt(x) - 2], 0, darker(wood, 0.25))),
      v.box([-half, half], around(wall * 0.8, 2), [-8, 0], wood),
      cells([-half, half], 26, 0.38).map(bar => v.front(bar, [wall * 0.8, wall * 0.8 + 12], -8, darker(wood, 0.3))),
      v.front([-half, half], around(wall * 0.8 + 12, 0.8), -8, wood),
      Math.abs(v.eye[0]) * (ridge - wall) > (ridge - v.eye[1]) * half &&
        slope(side, down(lit(light, '#667080'), lit(light, '#3b4250'))),
      [-1, 1].map(sign =>
        v.line([0, ridge + 2, -12], [sign * (half + 12), heightAt(half + 12) + 2, -12], darker(wood, 0.4), 5),
      ),
      v.box([-half - 10, half + 10], [0, 8], [-20, 0], lit(light, '#a39a8c')),
    ]
  }

/** A tiled roof with upturned eaves, whose lower edge is centred on the point. */
export function tiledRoof(x: number, y: number, half: number, height: number, colour = '#4c5563'): Art {
  const [top, lift] = [half * 0.68, height * 0.36]
  const eave = `M${-half} ${-lift}Q${-half * 0.85} 0 ${-half * 0.5} 0H${half * 0.5}Q${half * 0.85} 0 ${half} ${-lift}`
  // Starts with the eave, so the lower edge matches the stroke drawn later. The tile lines run
  // past that edge and rely on the clip to end there.
  const outline = `${eave}Q${top * 1.1} ${-lift} ${top} ${-height}H${-top}Q${-top * 1.1} ${-lift} ${-half} ${-lift}`
  return put(
    x,
    y,
    100,
    rect(-half * 0.78, -2, half * 1.56, height * 0.45, down('#140f18a0', '#140f1800')),
    path(outline, down(lighter(colour, 0.2), darker(colour, 0.15))),
    clip(
      outline,
      cells([-half, half], Math.round(half / 3.4)).map(([at]) =>
        stroke(`M${at * 0.76} ${-height}Q${at * 0.82} ${-lift} ${at * 1.03} 2`, darker(colour, 0.45), 1.6),
      ),
    ),
    stroke(eave, lighter(colour, 0.25), height * 0.06 + 1),
    stroke(
      `M${-top - 5} ${-height * 1.16}Q${-top} ${-height} ${-top * 0.85} ${-height}H${top * 0.85}Q${top} ${-height} ${top + 5} ${-height * 1.16}`,
      darker(colour, 0.3),
      height * 0.08 + 1,
    ),
  )
}

/**
 * Only the first edge of each cell gets a bar; the heavier frame drawn last supplies the right and
 * bottom edges.
 */
export const lattice = (
  x: number,
  y: number,
  width: number,
  height: number,
  frame: string,
  pane = warmGlass(),
): Art => [
  rect(x, y, width, height, pane),
  stroke(
    [
      ...cells([x, x + width], Math.round(width / 6)).map(([at]) => `M${at} ${y}v${height}`),
      ...cells([y, y + height], Math.round(height / 9)).map(([at]) => `M${x} ${at}h${width}`),
    ].join(''),
    frame,
    0.9,
  ),
  stroke(`M${x} ${y}h${width}v${height}h${-width}Z`, frame, 2.5),
]

/**
 * The origin is near the top, where it hangs: the cord starts 25 above it and the tassel ends 132
 * below.
 */
export const lantern = (): Art => [
  glow(0, 55, 130, '#ff9a4d', 0.5),
  stroke('M0-25V125', '#b5762f', 4),
  rect(-16, 14, 32, 80, '#d9a545', 3),
  oval(0, 54, 42, 35, radial('#ffc46b', '#f4552f', '#c4261f')),
  stroke('M0 20Q-42 54 0 88 42 54 0 20V88', '#a51f1a70', 2),
  rect(-5, 104, 10, 28, '#d93526'),
]

export function hall(
  x: number,
  y: number,
  half: number,
  height: number,
  light: Light,
  timber = '#93372a',
  tiles = '#4c5563',
): Art {
  const wood = lit(light, timber)
  // Doubling and adding 1 keeps the number of bays odd and at least 3, so a bay and not a post
  // stands in the middle. half 205 with height 128 gives 2 * 2 + 1 = 5.
  const bays = cells([x - half, x + half], Math.max(1, Math.round(half / height)) * 2 + 1)
  // Posts go on both edges of each bay, while slice(1) limits the lanterns to the inner posts.
  return [
    rect(x - half, y - height, half * 2, height, darker(wood, 0.25)),
    bays.map(bay => [
      cells(bay, 2, 0.12).map(([from, to]) => [
        lattice(from, y - height * 0.8, to - from, height * 0.52, darker(wood, 0.3)),
        rect(from, y - height * 0.23, to - from, height * 0.17, wood),
      ]),
      bay.map(at => rect(at - height * 0.035, y - height, height * 0.07, height, barrel(wood))),
    ]),
    rect(x - half, y - height, half * 2, height * 0.13, lit(light, '#35706c')),
    tiledRoof(x, y - height, half * 1.18 + height * 0.2, height * 0.62, lit(light, tiles)),
    bays.slice(1).map(([at]) => put(at, y - height * 0.92, height * 0.24, lantern())),
  ]
}

/**
 * Built from the ground up, so each tier covers the roof below it. Tiers are 56 apart with walls
 * of 38, which leaves 18 for the roof. The half width shrinks by 7 per tier and would be negative
 * at i = 9, so nine tiers are the limit.
 */
export const pagoda = (x: number, y: number, tiers: number, light: Light): Art => [
  times(tiers, i => hall(x, y - i * 56, 62 - i * 7, 38, light)),
  put(
    x,
    y - tiers * 56 + 2,
    100,
    path('M-16 0Q-3-8 0-48 3-8 16 0Z', barrel('#d9ab4e')),
    times(3, i => oval(0, -16 - i * 8, 7 - i * 1.5, 2, '#c4933a')),
  ),
]

/** A whitewashed canal house, with a stepped gable or with its eaves to the water. */
export function whiteHouse(x: number, y: number, half: number, height: number, light: Light, stepped: boolean): Art {
  const [plaster, tiles, wood] = [lit(light, '#fbf8f0'), lit(light, '#454d5a'), lit(light, '#5e3c2a')]
  // With half 70 and height 190 the stepped form has half widths of 70, 46.9 and 23.8 and tops
  // 190, 215 and 240 above y. Each step reaches down to y, so they overlap into one wall.
  const steps = times(stepped ? 3 : 1, i => ({ reach: half * (1 - i * 0.33), top: y - height - i * 25 }))
  return [
    grain(
      '.03 .008',
      0.11,
      steps.map(({ reach, top }) =>
        rect(x - reach, top, reach * 2, y - top, down(plaster, plaster, darker(plaster, 0.16))),
      ),
    ),
    rect(x + half - 9, y - height, 9, height, '#28324a22'),
    stepped
      ? steps.map(({ reach, top }, i) =>
          i === 2
            ? tiledRoof(x, top + 2, reach + 9, 10, tiles)
            : [-1, 1].map(sign => tiledRoof(x + sign * (reach - half * 0.15), top + 2, half * 0.2 + 6, 10, tiles)),
        )
      : tiledRoof(x, y - height + 3, half * 1.25, 44, tiles),
    cells([x - half * 0.85, x + half * 0.85], stepped ? 2 : 4, stepped ? 0.3 : 0.08).map(([from, to]) =>
      lattice(from, y - height + 26, to - from, 32, wood),
    ),
    lattice(x - 17, y - 54, 34, 54, wood),
    tiledRoof(x, y - 58, 38, 14, tiles),
    [-30, 30].map(side => put(x + side, y - 54, 21, lantern())),
  ]
}

/**
 * The dark sheet shows through as joints, since each stone stops 0.5 short of its cell on every
 * side. Odd courses hold one stone more, which breaks the vertical joints: a width of 444 at stone
 * 15 gets 30, then 31.
 */
export function masonry(x: Range, y: Range, colour: string, stone = 30): Art {
  const roll = chance(x[0] + y[0])
  return [
    rect(x[0], y[0], x[1] - x[0], y[1] - y[0], darker(colour, 0.3)),
    cells(y, Math.ceil(((y[1] - y[0]) / stone) * 2.6)).map(([top, bottom], row) =>
      cells(x, Math.ceil((x[1] - x[0]) / stone) + (row % 2)).map(([from, to]) =>
        rect(from + 0.5, top + 0.5, to - from - 1, bottom - top - 1, darker(colour, roll(0, 0.18)), 1),
      ),
    ),
  ]
}

/**
 * The outline runs back along an arc of radius 62, so the opening stays unpainted and shows what
 * lies behind. Each pair of numbers gives two posts, at -x and x.
 */
export const archBridge = (colour: string): Art => [
  clip('M-190 0V-22Q-90-50-50-84H50Q90-50 190-22V0H62A62 62 0 0 0-62 0Z', masonry([-190, 190], [-90, 0], colour, 20)),
  stroke('M-64 0A64 64 0 0 1 64 0', lighter(colour, 0.25), 7),
  stroke('M-190-36Q-90-64-50-98H50Q90-64 190-36', lighter(colour, 0.15), 4),
  (
    [
      [17, 84],
      [50, 84],
      [84, 61],
      [130, 42],
      [180, 25],
    ] as const
  ).map(([x, y]) => [-x, x].map(at => rect(at - 2.5, -y - 20, 5, 22, colour, 1.5))),
]

export const sampan = (): Art => [
  shadow(0, 6, 130, 12),
  path('M-45-12Q-45-48-20-48H30Q52-48 52-12Z', down('#94784e', '#4a3a2a')),
  stroke('M-20-47Q-30-35-28-14M5-47Q-3-35-2-14M30-47Q22-35 24-14', '#33271c', 1.5),
  path('M-115-24Q0-2 118-28 95 6 60 6H-65Q-98 2-115-24', down('#7a5232', '#2e2119')),
  path('M72-18 75-56Q81-62 87-56L90-21Z', '#34557a'),
  dot(81, -63, 5, '#dfae86'),
  path('M67-64 81-75 95-64Z', '#dcbb75'),
  stroke('M66-70 128 14', '#54402c', 2),
]

export const sailboat = (): Art => [
  path('M2-100Q34-50 40-14H2Z', WHITE),
  path('M-2-88Q-26-48-36-14H-2Z', '#e4eef5'),
  path('M-42-10H46L34 0H-32Z', '#fbfbfb'),
  oval(0, 2, 50, 2.5, '#ffffff70'),
]

export const ferry = (): Art => [
  glow(0, 10, 130, '#ffc678', 0.3),
  path('M-110-16H120L98 2H-100Z', down('#e8ebf5', '#6b78a3')),
  rect(-90, -34, 170, 18, '#d5daea', 4),
  rect(-66, -49, 116, 15, '#c3cae0', 4),
  times(13, i => rect(-84 + i * 12.4, -30, 9, 9, '#ffc765')),
  times(8, i => rect(-60 + i * 13, -45, 9, 7, '#ffdb8f')),
]

/**
 * The wheels come last, over the body, and reach 1 below the origin, so the car stands on the
 * point it is put at.
 */
export const car = (colour: string): Art => [
  shadow(0, 0, 175, 14, 0.5),
  path(
    'M-150-22Q-154-56-128-62L-96-66Q-66-98-20-98 36-100 72-66 140-60 150-42V-20Z',
    down(lighter(colour, 0.35), colour, darker(colour, 0.3)),
  ),
  path('M-80-66Q-58-90-20-90 28-92 56-66Z', slant('#8fb2c9', '#22344a')),
  rect(-18, -92, 5, 28, colour),
  rect(130, -52, 19, 7, '#fff3cf', 3),
  rect(-151, -54, 14, 7, '#d5453a', 3),
  [-92, 94].map(x => [dot(x, -24, 25, '#1d212b'), dot(x, -24, 14, ball('#b7bec8'))]),
]

export const streetLamp = (light: Light): Art => [
  path('M-1.8 0-.8-84H.8L1.8 0Z', '#2c333d'),
  light.lit > 0.3 && glow(0, -90, 34),
  path('M-3-84-5-95H5L3-84Z', '#fff0c4'),
  path('M-6.5-95 0-101 6.5-95Z', '#2c333d'),
]

export const walker = (coat: string): Art => [
  shadow(0, 0, 22, 4),
  stroke('M-3-46-8-2M3-46 6-24 9-2', '#303748', 7),
  path('M-10-78Q0-86 10-78L12-42H-11Z', barrel(coat)),
  dot(0, -90, 7, '#e6b592'),
  path('M-7.500-87Q-9-100 1-99 8-98 7-91 0-93-3-85Z', '#2b2226'),
]

export const parasol = (colour = '#fdf8ee'): Art => [
  shadow(6, 0, 50, 6, 0.25),
  rect(-1, -90, 2, 90, '#8a6844'),
  path('M-56-76Q-22-86 0-102 22-86 56-76V-72Q0-66-56-72Z', across(colour, darker(colour, 0.18))),
  path('M-22-73 0-102 22-73Q0-70-22-73', lighter(colour, 0.35)),
]
