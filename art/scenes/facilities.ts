// Shared spaces: lobbies, pools, restaurants, bathrooms, meeting rooms and leisure venues.
import { lattice, parasol, skyline, televisionTower } from './buildings'
import { lounger, poolWater } from './exteriors'
import {
  BRASS,
  chair,
  chandelier,
  coffeeTable,
  glazing,
  INK,
  legs,
  LINEN,
  marble,
  painting,
  pendant,
  rug,
  shell,
  slats,
  sofa,
  sunlight,
  tableLamp,
  wallWash,
  type Palette,
} from './furniture'
import { citySkyline, outlooks } from './landscapes'
import { BLOSSOM, bouquet, DAY, houseplant, MORNING, palm, sky, SUNSET } from './nature'
import { PALETTES } from './rooms'
import {
  alpha,
  around,
  ball,
  barrel,
  blur,
  cells,
  clip,
  cycle,
  darker,
  dot,
  down,
  fade,
  flipped,
  glow,
  lerp,
  lighter,
  oval,
  path,
  put,
  radial,
  rect,
  shadow,
  shine,
  slant,
  stroke,
  times,
  transform,
  WHITE,
  type Art,
  type Range,
} from './svg'
import { QUARTER, standing, View, type Model, type Spot, type Thing } from './view'

const CHROME = '#c3cad2'

/**
 * The reflection goes down first, cut to the floor area, blurred and faded to 0.22, and the real
 * objects are drawn over it. The model runs for both passes, so it must draw through the view it
 * is handed and not through the scene's own one, or its mirror image would not line up.
 */
const polished = (v: View, draw: Model): Art => [
  clip(v.flatOutline([-900, 900], 0, [-1100, 0]), fade(0.22, blur(3, v.reflect(draw)))),
  draw(v),
]

/**
 * Everything is placed from the half width, so counter(150) has its lamp at x = -115 and its
 * flowers at x = 110. The lit base is 8 narrower on each side and rises to 12 while the body
 * starts at 10, which leaves no gap between them. The top overhangs by 6 and its surface at 108 is
 * where the lamp and flowers stand, so those heights must move together.
 */
const counter =
  (half: number, colour: string): Model =>
  v => [
    v.shadow([-half - 10, half + 10], [-46, 40]),
    v.box([-half + 8, half - 8], [0, 12], [-30, 30], '#ffdf9e'),
    v.box([-half, half], [10, 100], [-36, 36], colour),
    cells([-half, half], 36, 0.4).map(flute => v.front(flute, [10, 100], -36, '#00000020')),
    v.box([-half - 6, half + 6], [100, 108], [-42, 40], LINEN),
    v.put([-half + 35, 108, 0], 52, tableLamp()),
    v.put([half - 40, 108, 0], 80, bouquet()),
  ]

/**
 * Later entries cover earlier ones, so the order is shell, windows, back wall with its reflection,
 * rug, furniture and finally the chandelier. The rug has to follow polished, otherwise the floor
 * reflection would show on top of it.
 */
function grandLobby(): Art {
  // The view takes the eye position, the turn, the horizon height in the picture and the focal
  // length. Here the eye is 1000 in front of the back wall, inside the 1100 depth that shell
  // draws, and with no turn the hall appears symmetrical.
  const v = new View([0, 160, -1000], 0, 335, 720)
  const p = PALETTES.sand
  // Each side window is drawn as if its wall were at z = 0, in a view moved to that wall and
  // turned by a quarter. Along the left wall the distance from the back corner counts as negative
  // x, along the right wall as positive x, so [-600, -40] and [40, 600] cover the same stretch of
  // depth. The marble at z = -5 and the painting at z = -8 are stepped forward so that each clears
  // the layer behind it.
  return [
    shell(v, { x: [-520, 520], height: 500, wall: p.wall, floor: '#e9dcc6', flooring: 'tiles' }),
    glazing(v.from(-520, 0, -QUARTER), [-600, -40], 500, outlooks.garden(DAY)),
    glazing(v.from(520, 0, QUARTER), [40, 600], 500, outlooks.city(DAY)),
    polished(v, w => [
      slats(w, [-520, 520], 500, p.panel),
      marble(w.from(0, -5), [-270, 270], 500, '#f7f0e2'),
      wallWash(w, [-520, 520], 480),
      painting(w.from(0, -8), [-170, 170], [165, 320], p.accent),
      [-350, 350].map(x => [w.drum(x, [0, 500], -150, 30, '#f3ead9'), w.drum(x, [0, 22], -150, 33, BRASS)]),
      counter(210, p.wood)(w.from(0, -170)),
    ]),
    rug(v, [-330, 330], [-600, -370], '#b9c9c0'),
    v.arrange(
      [-280, -260, standing(220, houseplant(BRASS))],
      [280, -260, standing(220, houseplant(BRASS))],
      [-215, -480, sofa(p.accent, 2, LINEN), -1.1],
      [215, -480, sofa(p.accent, 2, LINEN), 1.1],
      [0, -490, coffeeTable('#f3c04f')],
    ),
    chandelier(v, [0, 335, -380], 500, 120),
  ]
}

function gardenLobby(): Art {
  const v = new View([230, 150, -800], -0.33, 300, 680)
  const p = PALETTES.walnut
  // Sixty points at steps of 0.1047 radians make 6.28, one full turn, giving a circle of radius
  // 150 around x = -130, y = 175. It spans heights 25 to 325, which fits below the 380 ceiling.
  // The closing Z joins the last point to the first. The same outline clips the landscape and
  // carries the wooden rim, so the two cannot drift apart.
  const gate = `${v.outline(times(60, (i): Spot => [-130 + Math.cos(i * 0.1047) * 150, 175 + Math.sin(i * 0.1047) * 150, 0]))}Z`
  // The slats start at x = 70 because the round opening ends at x = 20. The three pendants belong
  // to the counter, which covers x = 100 to 400, and their heights alternate 255, 280, 255. The
  // ceiling beams run from z = -30 to z = -480, so each nearer beam is painted over the one behind
  // it.
  return [
    shell(v, { x: [-460, 620], height: 380, wall: '#f5eee0', floor: '#bdb6aa', flooring: 'tiles' }),
    glazing(v.from(-460, 0, -QUARTER), [-600, -40], 380, outlooks.garden(MORNING)),
    clip(gate, transform('translate(0 -40)', outlooks.karst(MORNING))),
    stroke(gate, p.wood, 9),
    polished(v, w => [
      slats(w, [70, 620], 380, '#b5844e'),
      wallWash(w, [70, 620], 360),
      counter(150, p.wood)(w.from(250, -130)),
    ]),
    times(6, i => v.box([-460, 620], [362, 380], around(-30 - i * 90, 8), '#a5764c')),
    rug(v, [-300, 110], [-470, -190], '#e9ddc6'),
    sunlight(v.from(-460, 0, -QUARTER), [-560, -60]),
    v.arrange(
      [-380, -70, standing(230, houseplant('#4a5560'))],
      [-100, -210, sofa('#ebe0cc', 3, p.accent)],
      [-250, -360, sofa('#5f8577', 1, LINEN), -1.1],
      [-70, -360, coffeeTable(BLOSSOM)],
      [90, -350, sofa('#5f8577', 1, LINEN), 0.9],
    ),
    [130, 240, 350].map((x, i) => pendant(v, [x, 255 + (i % 2) * 25, -150], 380, 42)),
  ]
}

/**
 * The list holds the functions themselves, so a scene is drawn when its entry is called and not
 * when the module loads.
 */
export const lobbies = [grandLobby, gardenLobby]

function rooftopPool(): Art {
  // Distances here are about a tenth of those in the other rooms: the eye is at 24 and the whole
  // pool is 104 wide. That is the scale lounger is drawn to, so it can be placed directly, unlike
  // in indoorPool.
  const v = new View([0, 24, -100], 0, 290, 620)
  // The skyline is kept in a constant because it is used twice, as the backdrop and upside down in
  // the water. It is laid out in picture coordinates, so it does not move when the eye does.
  const city = [
    sky(SUNSET, 330, 33, [520, 215]),
    skyline(365, 190, SUNSET, 0.6, 3),
    skyline(375, 130, SUNSET, 0.25, 7),
    put(330, 370, 290, televisionTower(SUNSET)),
  ]
  // The mirrored city maps a height y to 738 - y, which folds the picture at y = 369: the foot of
  // the tower at 370 lands at 368, the same level that is passed to poolWater. Moving the skyline
  // or the waterline means changing both numbers. The deck joints are 4 apart, from x = -140 to x
  // = 136, and are painted before the water so that the pool covers those that cross it.
  return [
    city,
    v.flat([-200, 200], 0, [-70, 90], down('#c9966c', '#9a6a4c')),
    times(70, i => v.line([i * 4 - 140, 0, -70], [i * 4 - 140, 0, 90], '#4a2c2040', 0.2)),
    poolWater(`${v.flatOutline([-70, 34], 0, [-70, 88])}Z`, 368, DAY, transform('translate(0 738) scale(1 -1)', city)),
    shine(transform('translate(520 420) scale(.5 1)', glow(0, 0, 120, '#ffcf94', 0.7))),
    v.arrange(
      ...times(5, (i): Thing => [50, 60 - i * 21, lounger('#fdeedd'), QUARTER]),
      [60, 48, standing(36, parasol('#fdeedd'))],
      [62, 8, standing(36, parasol('#fdeedd'))],
      [-88, 50, standing(75, palm(12))],
    ),
  ]
}

function indoorPool(): Art {
  const v = new View([60, 165, -1080], -0.06, 280, 640)
  // The walls are a model rather than finished art because the pool needs them a second time
  // through v.reflect. Whatever is added here appears in the water as well, while the shell, beams
  // and plants drawn outside it do not.
  const walls: Model = w => [
    glazing(w, [-520, 520], 430, outlooks.peaks(DAY)),
    slats(w.from(540, 0, QUARTER), [0, 800], 430, '#c49a68'),
    glazing(w.from(-540, 0, -QUARTER), [-800, -20], 430, outlooks.garden(DAY)),
  ]
  // The beams come before the water, and the lane stripes after it so they stay visible on its
  // surface. The loungers use units ten times larger than this room, so their view gets an eye at
  // a tenth of the distance with the same turn, horizon and focal length. Perspective depends on
  // ratios, so an eye 500 away becomes one 50 away and the lounger appears ten times bigger,
  // matching the room.
  return [
    shell(v, { x: [-540, 540], height: 430, wall: '#f3efe6', floor: '#ebe2d0', flooring: 'tiles' }),
    walls(v),
    times(8, i => v.box([-540, 540], [405, 430], around(-30 - i * 90, 9), '#d1a56e')),
    poolWater(`${v.flatOutline([-380, 270], 0, [-900, -90])}Z`, 385, DAY, v.reflect(walls)),
    [-220, -55, 110].map(x => v.flat(around(x, 7), 0, [-900, -130], '#0a5f9440')),
    v.arrange(
      [-460, -70, standing(220, houseplant())],
      [450, -60, standing(220, houseplant())],
      ...times(4, (i): Thing => [
        410,
        -170 - i * 130,
        w => lounger()(new View([w.eye[0] / 10, w.eye[1] / 10, w.eye[2] / 10], w.yaw, w.horizon, w.focal)),
        QUARTER,
      ]),
    ),
  ]
}

export const pools = [rooftopPool, indoorPool]

/**
 * The foot is at y = 0 and the rim at y = -100, since y grows downwards. The size passed to put
 * therefore equals the height of the glass: 19 on a dining table, 24 in the karaoke room.
 */
const goblet = (): Art => [
  oval(0, 0, 16, 4, '#c9d3d9'),
  rect(-1.5, -46, 3, 46, '#c9d3d9'),
  path('M-15-100Q-30-48 0-44 30-48 15-100Z', '#dbe8f0b0'),
  path('M-20-70Q-20-46 0-45 20-46 20-70Z', '#9c2c40'),
]

const diningTable =
  (radius: number, places: number, seat: string, cloth: string): Model =>
  v => {
    // The half step keeps seats away from angle 0, straight behind the table. With three places
    // the angles are 60, 180 and 300 degrees, with eight they start at 22.5 and go up by 45.
    const angles = times(places, i => ((i + 0.5) / places) * Math.PI * 2)
    // The table is a model of its own so that it can be arranged together with the chairs. Cloth,
    // plates, glasses and flowers are painted from the bottom up, with surfaces at 75, 76, 77 and
    // 78 so that stacked discs do not share a plane. The extra centre disc appears above four
    // places, as in the private room with eight.
    const table: Model = w => [
      w.shadow(around(0, radius), around(0, radius), 0.3),
      w.drum(0, [14, 75], 0, radius + 3, cloth, radius),
      angles.map(angle => {
        // Sine gives x and cosine gives z, the same convention the chairs use, so each plate lies
        // in front of its chair. The plate centre is 18 inside the edge: 38 from the middle for a
        // radius of 56. Its rim disc has radius 14, which leaves 4 of cloth outside it.
        const [x, z] = [Math.sin(angle) * (radius - 18), Math.cos(angle) * (radius - 18)]
        return [
          w.disc([x, 75, z], 14, BRASS),
          w.disc([x, 76, z], 12, WHITE),
          w.put([x * 0.7 + 9, 75, z * 0.7], 19, goblet()),
        ]
      }),
      places > 4 && w.disc([0, 78, 0], radius * 0.5, '#c5dcd9'),
      w.put([0, 77, 0], radius * 0.55, bouquet('#ee7f7f')),
    ]
    // The chair angle doubles as its turn. An unturned chair faces -z, and at angle 0 it stands on
    // the +z side, so it already looks at the table; turning by the same angle keeps that true all
    // the way round. The seats sit 22 outside the table edge.
    return v.arrange(
      [0, 0, table],
      ...angles.map((angle): Thing => [
        Math.sin(angle) * (radius + 22),
        Math.cos(angle) * (radius + 22),
        chair(seat),
        angle,
      ]),
    )
  }

function restaurant(): Art {
  const v = new View([90, 165, -760], -0.2, 255, 700)
  // These floor positions feed both the tables and the pendants, so a lamp stays centred above its
  // table when an entry is moved. The const assertion keeps each entry a pair of numbers for the
  // destructuring below.
  const tables = [
    [-300, -130],
    [-20, -120],
    [270, -140],
    [-260, -400],
    [20, -400],
    [290, -390],
  ] as const
  return [
    shell(v, { x: [-470, 560], height: 330, wall: '#eadcc6', floor: '#a5764c', flooring: 'planks' }),
    glazing(v, [-440, 520], 330, outlooks.sea(SUNSET), '#d9c3a0'),
    slats(v.from(-470, 0, -QUARTER), [-700, 0], 330, '#a5764c'),
    v.arrange(...tables.map(([x, z]): Thing => [x, z, diningTable(56, 3, '#3f7f74', LINEN), 1.25])),
    tables.map(([x, z]) => pendant(v, [x, 235, z], 330)),
  ]
}

function privateDining(): Art {
  const v = new View([0, 185, -650], 0, 225, 700)
  const p = PALETTES.walnut
  return [
    shell(v, { x: [-370, 370], height: 320, wall: p.wall, floor: '#8a5a3c', flooring: 'planks' }),
    v.front([-190, 190], [0, 320], 0, down('#a5382c', '#7c2a24')),
    wallWash(v, [-190, 190], 310),
    painting(v, [-140, 140], [120, 250], '#2f6a66'),
    [-345, -270, 200, 275].map(x => {
      // The lattice is flat art in picture units, so only its top left corner is projected from
      // the wall. Its 74 by 300 size is fixed: at 650 from the wall with a focal length of 700 it
      // covers about 69 by 279 cm, which nearly fills the 75 between neighbours. Changing the eye
      // or the focal length means working these sizes out again.
      const [left, top] = v.at([x, 295, 0])
      return lattice(left, top, 74, 300, p.wood)
    }),
    rug(v, [-260, 260], [-460, -40], '#c9a56c'),
    v.arrange(
      [-310, -80, standing(170, houseplant('#547f9c'))],
      [310, -80, standing(170, houseplant('#547f9c'))],
      [0, -230, diningTable(118, 8, '#a53f30', '#faf0dc')],
    ),
    chandelier(v, [0, 256, -230], 320, 66),
  ]
}

export const diningRooms = [restaurant, privateDining]

/**
 * Two rolls of radius 27 lie side by side with centres 54 apart, so they just touch, and the third
 * is painted last to rest over both. Each spiral is four half circles with radii 4, 9, 14 and 19,
 * so it stays inside the roll.
 */
const towels = (colour = LINEN): Art =>
  (
    [
      [-27, -24],
      [27, -24],
      [0, -68],
    ] as const
  ).map(([x, y]) => [
    dot(x, y, 27, ball(colour, 0.25)),
    stroke(`M${x} ${y}a4 4 0 0 1 8 0 9 9 0 0 1-18 0 14 14 0 0 1 28 0 19 19 0 0 1-38 0`, darker(colour, 0.2), 1.5),
  ])

/**
 * The flame tip is at -100, so the size given by a caller is the height including the flame, of
 * which the wax takes 62 percent.
 */
const candle = (): Art => [
  glow(0, -80, 170),
  rect(-26, -62, 52, 62, barrel('#fbeccb'), 6),
  path('M0-100Q16-70 0-64-16-70 0-100', '#ffb73f'),
]

/**
 * This is one flat picture set at a single point, so it does not turn with the view. At size 100
 * one unit is one centimetre: the rim is 176 wide and 60 high. The rim, inner wall and water are
 * ever smaller ovals and need this order, and the towel goes last because it hangs over the front.
 */
const bathtub: Model = v =>
  v.put(
    [0, 0, 0],
    100,
    shadow(6, -2, 100, 15, 0.5),
    stroke('M70-10V-92Q70-104 56-104T44-90', BRASS, 3),
    path('M-88-60Q-84 6-50 6H50Q84 6 88-60Z', barrel('#fbfbfa')),
    oval(0, -60, 88, 15, WHITE),
    oval(0, -60, 82, 12, down('#cfd6da', '#eef2f3')),
    oval(0, -56, 72, 8, down('#a5dde3', '#d9f3f3')),
    path('M-52-50Q-40-46-24-46V-12L-52-15Z', down('#7fae9f', '#5f9082')),
  )

/**
 * The piece stands against a wall at z = 0 and is painted from the wall outwards: mirror, cabinet,
 * top, tap, then the basin, whose centre is 20 nearer than the tap. The basin widens from radius
 * 17 to 24, and the disc of 21 leaves a rim showing. The pendant cords end at 270, the ceiling
 * height bathroom uses, so the two must be changed together.
 */
const vanity =
  (p: Palette): Model =>
  v => [
    v.shadow([-90, 90], [-50, 0], 0.3),
    v.put(
      [0, 172, 0],
      100,
      glow(0, 0, 100, '#ffe6b8', 1),
      dot(0, 0, 50, BRASS),
      dot(0, 0, 48, slant('#eef6f8', '#b5ccd6', '#dfe9ea')),
      stroke('M-30 4 4-30M-22 18 20-24', '#ffffff70', 4),
    ),
    v.box([-85, 85], [32, 78], [-50, 0], p.wood),
    v.front(around(0, 0.5), [32, 78], -50, INK),
    [-42, 42].map(x => v.front(around(x, 14), [66, 67.5], -51, BRASS)),
    v.box([-88, 88], [78, 84], [-53, 0], LINEN),
    v.put([0, 84, -8], 100, stroke('M0 0V-26Q0-33-6-32T-11-25', BRASS, 2.2)),
    v.drum(0, [84, 97], -28, 17, '#fbfbfa', 24),
    v.disc([0, 97, -28], 21, '#d9dfe2'),
    v.put([-60, 84, -26], 22, towels()),
    v.put([62, 84, -22], 44, bouquet(WHITE)),
    [-72, 72].map(x => pendant(v, [x, 180, -18], 270, 15)),
  ]

/**
 * Both bathrooms share this layout, and the caller supplies colours, outlook and eye. The window
 * ends at x = 10 and the vanity, centred on 125 with a top 176 wide, starts at 37, so they do not
 * overlap. The window is set 3 in front of the marble and must be drawn after it.
 */
function bathroom(p: Palette, stone: string, outlook: Art, v: View): Art {
  return [
    shell(v, { x: [-250, 330], height: 270, wall: stone, floor: darker(stone, 0.1), flooring: 'tiles' }),
    marble(v, [-250, 330], 270, stone),
    slats(v.from(-250, 0, -QUARTER), [-500, 0], 270, p.panel),
    glazing(v.from(0, -3), [-225, 10], 270, outlook),
    sunlight(v, [-200, 20]),
    rug(v, [40, 200], [-150, -70], LINEN),
    v.arrange(
      [125, 0, vanity(p)],
      [-215, -45, standing(150, houseplant())],
      [-80, -105, bathtub],
      [
        -150,
        -190,
        w => [w.shadow([-18, 22], [-18, 18]), w.drum(0, [0, 38], 0, 17, p.wood), w.put([0, 38, 0], 18, candle())],
      ],
    ),
  ]
}

/**
 * The entries are wrapped in arrow functions so that they take no arguments, like the scenes in
 * the other lists. The second result is flipped as a whole, which makes the shared layout read as
 * a different room.
 */
export const bathrooms = [
  () => bathroom(PALETTES.sand, '#f3eee6', outlooks.sea(DAY), new View([60, 135, -470], -0.12, 285, 680)),
  () => flipped(bathroom(PALETTES.slate, '#7f9a96', outlooks.city(SUNSET), new View([130, 135, -450], -0.3, 285, 680))),
]

/**
 * Positions are fractions of the screen, so one chart fits any size. Bars start at 0.16 of the
 * height and end at 0.32, 0.48, 0.50, 0.66, 0.68 and 0.84; on the boardroom screen, 110 to 235,
 * the first runs from 130 to 150 and the last up to 215. The round chart is scaled by the height
 * alone, so it stays circular on a wide screen.
 */
function chartScreen(v: View, x: Range, y: Range): Art {
  return [
    v.box([x[0] - 3, x[1] + 3], [y[0] - 3, y[1] + 3], [-5, 0], INK),
    v.front(x, y, -5, slant('#1c5fa8', '#2cb5b0')),
    cells([lerp(x, 0.1), lerp(x, 0.62)], 6, 0.18).map((bar, i) =>
      v.front(bar, [lerp(y, 0.16), lerp(y, 0.32 + i * 0.09 + (i % 2) * 0.07)], -5, '#ffffffc8'),
    ),
    v.put(
      [lerp(x, 0.8), lerp(y, 0.5), -5],
      y[1] - y[0],
      dot(0, 0, 20, '#ffffff70'),
      path('M0 0V-22A22 22 0 0 1 16 15Z', '#ffd47a'),
    ),
  ]
}

/**
 * Both measures are half extents, including the one called length: (78, 165) gives a table 156
 * wide and 330 long, centred on the origin. The legs reach 72 and the top starts at 70, so the
 * joint is hidden.
 */
const conferenceTable =
  (half: number, length: number, colour: string): Model =>
  v => [
    v.shadow(around(0, half + 8), around(0, length), 0.3),
    legs(v, half - 8, length - 8, 72, INK, 4),
    v.box(around(0, half), [70, 76], around(0, length), colour),
  ]

/**
 * The sheet lies at 76.5, just above the 76 surface of conferenceTable, and the drums stand on 76.
 * If that table changes height, these numbers have to follow.
 */
const notepad = (v: View, x: number, z: number): Art => [
  v.flat(around(x, 12), 76.5, around(z, 13), WHITE),
  v.drum(x, [76, 93], z + 22, 3, '#b9dfee'),
  v.drum(x, [93, 97], z + 22, 1.5, '#3f8fc4'),
]

function boardroom(): Art {
  const v = new View([50, 172, -720], -0.09, 235, 700)
  // Chairs and notepads both use these depths, so each place setting stays level with its seats.
  // The list runs from far to near, and all four values lie within the table, which covers z =
  // -435 to -105.
  const seats = [-150, -230, -310, -390]
  // The side chairs stand at x = 100 and their seats reach 22 inwards, just to the table edge at
  // 78. The table is drawn after all the chairs, and the notepads and flowers after the table,
  // because they rest on it.
  return [
    shell(v, { x: [-310, 340], height: 300, wall: '#eeece8', floor: '#9ba1a8', flooring: 'tiles' }),
    slats(v, [-220, 220], 300, '#b58b5c'),
    wallWash(v, [-220, 220], 300),
    chartScreen(v, [-115, 115], [110, 235]),
    glazing(v.from(-310, 0, -QUARTER), [-560, -20], 300, outlooks.city(DAY)),
    painting(v.from(340, 0, QUARTER), [70, 260], [120, 220], '#2c4f82'),
    v.arrange(
      [-265, -45, standing(170, houseplant())],
      [280, -45, standing(170, houseplant())],
      [0, -75, chair('#3a4a63')],
      ...seats.flatMap(z => [-1, 1].map((side): Thing => [side * 100, z, chair('#3a4a63'), side * QUARTER])),
    ),
    conferenceTable(78, 165, '#a5703f')(v.from(0, -270)),
    seats.map(z => [-54, 54].map(x => notepad(v, x, z))),
    v.put([0, 76, -260], 40, bouquet(WHITE)),
    v.box([-6, 6], [258, 263], [-400, -140], '#fff6dc'),
    [-380, -160].map(z => v.line([0, 263, z], [0, 300, z], INK, 0.6)),
  ]
}

function ballroom(): Art {
  const v = new View([0, 240, -1090], 0, 270, 680)
  // One counter lays out 84 chairs: its parity picks the side, every pair moves one column
  // outwards, and every 14 start a new row. For i = 17 that is the right side, column 1 and row 1,
  // so x = 167 and z = -358. The first column at 105 keeps clear of the carpet, which ends at 60.
  // The half turn makes the chairs face the stage.
  return [
    shell(v, { x: [-620, 620], height: 520, wall: '#ecd9b8', floor: '#3f5680', flooring: 'tiles' }),
    slats(v, [-620, 620], 520, '#c49a5c'),
    wallWash(v, [-620, 620], 490),
    [-1, 1].map(side => wallWash(v.from(side * 620, 0, side * QUARTER), around(side * 300, 280), 420)),
    chartScreen(v, [-290, 290], [130, 400]),
    v.box([-430, 430], [0, 55], [-140, 0], '#7c4c30'),
    v.box([300, 355], [55, 170], [-110, -70], LINEN),
    v.put([-370, 55, -90], 140, bouquet()),
    v.flat([-60, 60], 0, [-900, -140], '#b5453a'),
    v.arrange(
      ...times(42 * 2, (i): Thing => [
        (i % 2 ? 1 : -1) * (105 + (Math.floor(i / 2) % 7) * 62),
        -270 - Math.floor(i / 14) * 88,
        chair('#f3e6cc'),
        Math.PI,
      ]),
    ),
    [-290, 290].map(x => chandelier(v, [x, 415, -380], 520, 90)),
  ]
}

function trainingRoom(): Art {
  const v = new View([240, 190, -780], -0.36, 235, 680)
  // A desk carries its own notepads and chairs, so placing one places the whole group. The chairs
  // are on the near side at z = -46 and turned by half a circle to look towards the screen.
  const desk: Model = w => [
    conferenceTable(80, 28, '#e6cba0')(w),
    [-40, 40].map(x => notepad(w, x, -6)),
    w.arrange(...[-40, 40].map((x): Thing => [x, -46, chair('#4fa58a'), Math.PI])),
  ]
  // Six desks form two columns at x = -130 and 130 and three rows at z = -150, -285 and -420. The
  // 135 between rows has to hold the 56 deep table and its chairs.
  return [
    shell(v, { x: [-380, 480], height: 300, wall: '#f5f4ef', floor: '#c9bba5', flooring: 'planks' }),
    v.front([-250, 230], [0, 300], 0, down('#a9c6b8', '#8aae9f')),
    wallWash(v, [-250, 230], 300),
    chartScreen(v, [-150, 130], [105, 250]),
    glazing(v.from(-380, 0, -QUARTER), [-620, -30], 300, outlooks.garden(DAY), '#dfe3dc'),
    sunlight(v.from(-380, 0, -QUARTER), [-560, -60]),
    v.arrange(
      [-320, -50, standing(170, houseplant())],
      [300, -50, standing(170, houseplant())],
      ...times(6, (i): Thing => [i % 2 ? 130 : -130, -150 - Math.floor(i / 2) * 135, desk]),
    ),
  ]
}

export const meetingRooms = [boardroom, ballroom, trainingRoom]

function spa(): Art {
  const v = new View([90, 150, -520], -0.2, 255, 680)
  // The couch is built upwards, each layer starting at or slightly below the top of the previous
  // one. The mattress ends at 72, so the cloth, pillow and towels start there and the petals lie
  // at 73 to stay visible.
  const couch: Model = w => [
    w.shadow([-44, 54], [-100, 95]),
    legs(w, 32, 84, 52, '#54392a', 6),
    w.box([-38, 38], [44, 56], [-94, 94], '#6b4a32'),
    w.cushion([-42, 42], [52, 72], [-98, 98], LINEN),
    w.flat([-42, 42], 72, [-70, -20], '#7a9c7f'),
    w.cushion([-24, 24], [72, 84], [56, 84], LINEN),
    w.put([0, 72, -44], 24, towels()),
    times(5, i => w.disc([i * 11 - 22, 73, 5 + (i % 2) * 18], 3.5, '#ee7f9f')),
  ]
  return [
    shell(v, { x: [-290, 380], height: 280, wall: '#dcc6a5', floor: '#8f6644', flooring: 'planks' }),
    slats(v, [-290, 380], 280, '#9a6c43'),
    wallWash(v, [-290, 380], 270),
    glazing(v.from(0, -4), [-125, 125], 280, outlooks.karst(MORNING), '#ead9bc'),
    painting(v.from(-290, 0, -QUARTER), [-210, -70], [130, 215], '#5f8577'),
    v.arrange(
      [-230, -50, standing(190, houseplant(INK))],
      [240, -50, standing(190, houseplant(INK))],
      [-95, -150, couch],
      [95, -150, couch],
      ...(
        [
          [-200, -200, 30],
          [-178, -225, 20],
          [0, -215, 22],
          [200, -170, 28],
        ] as const
      ).map(([x, z, size]): Thing => [x, z, standing(size, candle())]),
    ),
    [-180, 180].map(x => pendant(v, [x, 205, -110], 280, 32)),
  ]
}

function gym(): Art {
  const v = new View([260, 155, -560], -0.45, 255, 660)
  // Thin surfaces are lifted off the one behind: the belt is at 19.5 over a deck that ends at 19,
  // and the display is at z = 53 in front of a housing that starts at 54. The hand rails come last
  // because they reach towards the viewer, past the console.
  const treadmill: Model = w => [
    w.shadow([-46, 54], [-100, 90]),
    w.box([-42, 42], [3, 19], [-95, 85], '#6f7885'),
    w.flat([-30, 30], 19.5, [-92, 55], '#23262e'),
    w.cushion([-42, 42], [16, 32], [56, 92], INK),
    [-39, 39].map(x => w.line([x, 22, 76], [x, 120, 52], CHROME, 7)),
    w.box([-40, 40], [110, 122], [44, 60], INK),
    w.box([-28, 28], [122, 158], [54, 59], INK),
    w.front([-24, 24], [126, 154], 53, slant('#2cc98a', '#1c78b5')),
    [-39, 39].map(x => w.line([x, 112, 48], [x, 104, -8], INK, 5)),
  ]
  // Bar and weights share a centre line at 41 above the floor, and the weights are painted over
  // the ends of the bar. The drawing is 180 units wide, so size 18 gives about 32 cm.
  const dumbbell =
    (size: number): Model =>
    w =>
      w.put(
        [0, 0, 0],
        size,
        shadow(0, 0, 110, 16),
        rect(-60, -48, 120, 14, down(WHITE, '#7f8894')),
        [-90, 44].map(x => rect(x, -82, 46, 82, ball('#343944'), 12)),
      )
  // The ball is a dot of radius 50 raised by 50, so it touches the floor and its size of 62 is its
  // diameter. Treadmills are 135 apart and their decks 84 wide, which leaves 51 between them.
  return [
    shell(v, { x: [-340, 520], height: 300, wall: '#e9ebec', floor: '#c4a37a', flooring: 'planks' }),
    glazing(v, [-320, 500], 300, outlooks.city(DAY)),
    slats(v.from(-340, 0, -QUARTER), [-600, 0], 300, '#4d5d66'),
    sunlight(v, [-200, 480], 0.22),
    v.box([-150, 30], [0, 2], [-350, -280], '#2fae82'),
    v.arrange(
      ...times(4, (i): Thing => [-200 + i * 135, -125, treadmill]),
      [-295, -45, standing(170, houseplant())],
      [-230, -290, standing(62, dot(0, -50, 50, ball('#5aa5d9', 0.45)))],
      [75, -285, dumbbell(18)],
      [115, -270, dumbbell(18)],
    ),
  ]
}

function karaoke(): Art {
  const v = new View([40, 150, -560], -0.08, 260, 640)
  // A wide blurred stroke makes the halo and a thin pale stroke on top makes the tube. The outline
  // is stroked as given, so callers append Z when the shape has to close.
  const neon = (outline: string, colour: string) => [
    blur(9, stroke(outline, colour, 13)),
    stroke(outline, lighter(colour, 0.6), 3),
  ]
  // The screen picture is clipped to this outline and the neon frame is stroked along it, so both
  // follow the same edge. At z = -6 it stands in front of the slats, whose faces are at -2.
  const screen = v.frontOutline([-125, 125], [95, 235], -6)
  const microphone = [stroke('M-70-8 20-20', '#20202c', 17), dot(36, -24, 21, ball(CHROME, 0.5))]
  // The fruit bowl is painted after the fruit, so it hides the lower parts and they seem to lie
  // inside. The balls alternate between two heights and repeat three colours.
  const table: Model = w => [
    w.shadow([-90, 90], [-50, 45]),
    w.box([-80, 80], [0, 42], [-42, 42], '#2a2250', '#51468c'),
    neon(`${w.flatOutline([-80, 80], 42, [-42, 42])}Z`, '#3fd0f0'),
    [-55, -35, 58].map(x => w.put([x, 42, 14], 24, goblet())),
    w.put(
      [12, 42, 10],
      22,
      times(7, i => dot(i * 18 - 54, -42 - (i % 2) * 16, 19, ball(cycle(['#ffb03f', '#ee5f55', '#8ccf55'], i)))),
      path('M-78-40H78Q60 0 0 0T-78-40', barrel(LINEN)),
    ),
    [-30, 35].map(x => w.put([x, 42, -24], 24, microphone)),
  ]
  // The dark ceiling band, sparkles and mirror ball use picture coordinates and stay put if the
  // eye moves, while the rest follows the view. Sparkles are scattered by remainders, so they
  // repeat exactly: i = 5 lands at (85, 415). The ball's 7 by 7 tiles span its 56 width and are
  // clipped to its circle, with opacities from 0 to 7/11. The neon panels repeat the wall
  // positions -300 and 320 from the shell, and those must agree.
  return [
    shell(v, { x: [-300, 320], height: 280, wall: '#3d2a72', floor: '#30265c', flooring: 'tiles' }),
    rect(0, 0, 900, 115, down('#1c1444e0', '#1c144400')),
    slats(v, [-300, 320], 280, '#4c3590'),
    glow(450, 240, 360, '#c05ce6', 0.6),
    clip(screen, put(220, 130, 50, citySkyline())),
    neon(`${screen}Z`, '#3fd0f0'),
    [-185, 185].map(x => [
      v.box(around(x, 24), [0, 170], [-40, 0], '#1c1830'),
      [50, 100, 145].map(y => v.put([x, y, -40], 100, dot(0, 0, 16, radial('#8a84b5', '#14121f', '#4c4670')))),
    ]),
    [-1, 1].map(side =>
      times(3, i =>
        neon(
          `${v.from(side > 0 ? 320 : -300, 0, side * QUARTER).frontOutline(around(side * (60 + i * 100), 36), [105, 245], 0)}Z`,
          i % 2 ? '#3fd0f0' : '#ff5cb8',
        ),
      ),
    ),
    v.arrange(
      [-215, -190, sofa('#b53f84', 3, '#f3b85c'), -1.35],
      [245, -190, sofa('#b53f84', 3, '#f3b85c'), 1.35],
      [15, -220, table],
    ),
    times(40, i => glow((i * 197) % 900, (i * 83) % 600, 12, cycle(['#ff9cd6', '#8fe6ff'], i), 0.8)),
    stroke('M450 0V40', CHROME, 2),
    glow(450, 62, 90, '#e0c9ff'),
    dot(450, 62, 28, ball('#c9c3ee', 0.6)),
    clip(
      'M422 62a28 28 0 1 0 56 0 28 28 0 1 0-56 0',
      times(49, i => rect(423 + (i % 7) * 8, 35 + Math.floor(i / 7) * 8, 7, 7, alpha(WHITE, ((i * 5) % 8) / 11))),
    ),
  ]
}

export const venues = [spa, gym, karaoke]
