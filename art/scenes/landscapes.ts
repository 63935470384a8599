// Wide views: the home banners, the sights, and what the windows of the interiors look out on.
import {
  archBridge,
  block,
  ferry,
  hall,
  lantern,
  masonry,
  pagoda,
  parasol,
  sailboat,
  sampan,
  skyline,
  streetLamp,
  televisionTower,
  warmGlass,
  whiteHouse,
} from './buildings'
import { lounger } from './exteriors'
import {
  birds,
  BLOSSOM,
  DAY,
  DUSK,
  foliage,
  forest,
  grove,
  hedge,
  hills,
  karst,
  LEAF,
  lit,
  mirrored,
  mist,
  MORNING,
  palm,
  sea,
  sky,
  snowPeak,
  SUNSET,
  willow,
  type Light,
} from './nature'
import {
  ball,
  barrel,
  cycle,
  dot,
  down,
  glow,
  oval,
  path,
  put,
  rect,
  ruffle,
  shadow,
  stroke,
  through,
  times,
  tint,
  transform,
  turn,
  WHITE,
  type Art,
  type Point,
} from './svg'
import { View } from './view'

function seaside(): Art {
  // The line stays open so that it can serve three times: shifted right and up as a faint outer
  // wave, closed by V640H-40Z as the wet sand, and stroked in white as the surf. The dry sand
  // painted later starts 20 units lower on the left (392 against 372) and ends 25 lower on the
  // right, which leaves a strip of wet sand in view, so both curves have to move together.
  const shore = 'M-40 372Q230 380 400 440T960 520'
  return [
    sky(DAY, 270, 41),
    hills(262, 54, '#86b5cf', DAY.haze, 9),
    sea(262, 540, DAY),
    ruffle('.08', 8, 0.3, path('M560 292Q640 270 690 226T800 196 920 170V300Z', down('#5fa55a', '#2c6f56'))),
    hedge([590, 920], 296, 34),
    oval(770, 297, 215, 4, '#f7ecd0'),
    put(
      770,
      204,
      100,
      path('M-9 0-6-52H6L9 0Z', barrel(WHITE)),
      rect(-7.5, -32, 15, 10, '#e0584a'),
      rect(-9, -55, 18, 3, '#44505e'),
      rect(-5, -64, 10, 9, '#ffe9ad'),
      path('M-8-64 0-73 8-64Z', '#e0584a'),
    ),
    put(470, 322, 70, sailboat()),
    put(370, 284, 30, sailboat()),
    ruffle(
      '.03 .09',
      22,
      0.8,
      transform('translate(30 -24)', stroke(shore, '#ffffff80', 4)),
      path(`${shore}V640H-40Z`, '#e3d2a8'),
      stroke(shore, WHITE, 13),
    ),
    path('M-40 392Q220 398 385 460T960 545V640H-40Z', down('#fdf2d6', '#f2ddb0')),
    shadow(160, 474, 150, 14, 0.16),
    new View([0, 22, -100], 0, 325, 620).arrange([-36, -2, lounger(), 0.9], [-24, -10, lounger(), 0.9]),
    put(262, 462, 122, parasol('#ff9478')),
    put(120, 460, 320, palm(20)),
    put(36, 490, 470, palm(10)),
    birds(520, 110, WHITE),
  ]
}

/**
 * The paler row comes first, so the nearer one overlaps it. Heights use a remainder to look
 * irregular yet stay the same on each call: in the first row i = 2 gives 130 + 94 % 70 = 154.
 */
const karstRange = (base: number, light: Light): Art => [
  times(9, i => karst(i * 115, base, 130 + ((i * 47) % 70), light, 0.82)),
  times(6, i => karst(i * 180 + 30, base, 150 + ((i * 61) % 90), light, 0.52)),
]

/**
 * The peaks have their feet at 342, just below the waterline at 340, and mirrored paints its water
 * over the excess, so no gap shows. The sampans float lower than that line and therefore follow as
 * separate drawings; passed into mirrored they would be covered by the water.
 */
const karstRiver = (): Art => [
  mirrored(
    340,
    MORNING,
    sky(MORNING, 300, 43, [500, 120]),
    karstRange(340, MORNING),
    mist(300, 0.5),
    karst(250, 342, 215, MORNING, 0.22),
    karst(85, 342, 290, MORNING, 0.05),
    karst(690, 342, 200, MORNING, 0.25),
    karst(825, 342, 280, MORNING, 0.05),
    hedge([-20, 350], 345, 34, ['#6aa84a', LEAF]),
    hedge([610, 920], 345, 36, ['#6aa84a', LEAF]),
  ),
  put(470, 415, 72, sampan()),
  put(560, 358, 24, sampan()),
  birds(380, 110),
]

export function citySkyline(): Art {
  const v = new View([900, 5, -1900], -0.44, 362, 760)
  // Left edge and height of each tower. At an odd index the drum adds 130 units above the roof, as
  // from 470 to 600 for the second tower; at an even index its two heights are equal.
  const towers = [
    [-1050, 330],
    [-800, 470],
    [-560, 380],
    [60, 720],
    [270, 520],
    [470, 400],
    [680, 300],
  ] as const
  // A hedge takes plain colours and no Light, so the dusk is multiplied into it by tint, while the
  // lamps and the tower receive DUSK as an argument.
  return [
    mirrored(
      366,
      DUSK,
      sky(DUSK, 366, 45),
      glow(400, 340, 380, '#ffc58f', 0.7),
      skyline(366, 170, DUSK, 0.62, 22),
      skyline(366, 110, DUSK, 0.25, 23),
      towers.map(([x, height], i) => [
        v.drum(x + 60, [height, height + (i % 2) * 130], 60, 40, '#aab0d9', 1),
        block(v, DUSK, {
          x: [x, x + 125],
          y: [0, height],
          z: [0, 120],
          style: i % 3 === 2 ? 'stone' : 'glass',
          colour: '#9fb4d6',
        }),
      ]),
      put(385, 364, 325, televisionTower(DUSK)),
      tint(DUSK.ambient, hedge([0, 900], 368, 17)),
      times(36, i => put(i * 25 + 10, 366, 16, streetLamp(DUSK))),
    ),
    put(620, 420, 58, ferry()),
    put(220, 392, 30, ferry()),
  ]
}

/**
 * Order decides the names: seaside becomes banner-1 and citySkyline banner-3. Enlarged to 125
 * percent in a frame 660 high, a banner has only 528 of its own units down to the bottom edge, so
 * anything important must stay above that.
 */
export const banners = [seaside, karstRiver, citySkyline]

/**
 * Mirrored reads only the water colours of its light, which is how MORNING water can lie under a
 * DAY sky. The lily pads are scattered by remainders: i = 5 lands at x = 30 + 335 % 290 = 75, y =
 * 545 + 115 % 55 = 550. Those at 0, 4, 8 and 12 carry a flower of five petals, fanned from -56 to
 * 56 degrees.
 */
const pagodaPark = (): Art => [
  mirrored(
    450,
    MORNING,
    sky(DAY, 420, 47),
    hills(420, 190, '#8fb8c6', DAY.haze, 7),
    hedge([0, 900], 450, 62, ['#3c8348']),
    grove([0, 900], 440, 130, 12, [LEAF, '#3c8348', '#6aa84a']),
    pagoda(450, 400, 5, DAY),
    masonry([360, 540], [400, 450], '#e3ddcf'),
    grove([170, 380], 452, 110, 3, [BLOSSOM, LEAF]),
    grove([520, 640], 452, 105, 2, [BLOSSOM]),
    hedge([0, 620], 454, 26),
    put(760, 451, 72, archBridge('#ece7da')),
  ),
  put(580, 520, 55, sampan()),
  times(14, i =>
    put(
      30 + ((i * 67) % 290),
      545 + ((i * 23) % 55),
      100,
      oval(0, 0, 30, 8, ball('#4f9f55')),
      i % 4 === 0 && times(5, k => turn(k * 28 - 56, oval(0, -12, 4.5, 12, down('#ef7fa5', '#fff0f3')))),
    ),
  ),
  willow([740, 910], 300),
]

/**
 * Layers run from far to near with mist between them, so their order makes the depth. The small
 * hall at 392, 196 sits near the summit of the peak with base 620 and height 440, since 620 - 440
 * = 180. That peak takes its seed from x + height, so changing either can also shift its summit
 * sideways and the hall must follow.
 */
const cloudMountain = (): Art => [
  sky(SUNSET, 340, 49, [600, 230]),
  hills(350, 110, '#b79ab8', '#ffd9b8', 12),
  rect(0, 340, 900, 260, down('#ffdcc0', '#b9b4d6')),
  mist(340, 0.8),
  (
    [
      [130, 240],
      [740, 190],
      [850, 260],
      [250, 170],
    ] as const
  ).map(([x, height]) => karst(x, 450, height, SUNSET, 0.6)),
  mist(430, 0.85),
  karst(560, 590, 270, SUNSET, 0.25),
  karst(400, 620, 440, SUNSET, 0.04),
  put(392, 196, 100, foliage(0, 6, 52, 16, '#3f7f4f', 3), hall(0, 0, 26, 34, SUNSET)),
  mist(555, 0.9),
  mist(590, 0.8),
  stroke('M-10 470Q70 400 60 330T150 220M62 340Q130 330 190 305M70 280 20 230', '#3f2f2c', 11),
  (
    [
      [150, 212, 85],
      [190, 296, 80],
      [20, 222, 70],
      [95, 165, 60],
    ] as const
  ).map(([x, y, reach]) => foliage(x, y, reach, 19, '#2f6448', x)),
  karst(0, 700, 270, SUNSET, 0),
  birds(620, 140),
]

function themePark(): Art {
  const paints = ['#f26d6d', '#ffc24d', '#3fbfa5', '#5a9cf0', '#b583e6']
  // The body reaches from top down to 450 whatever its height, and the roof's tip lies 3.4
  // half-widths above top: for turret(350, 240, 22) that is about 165. The castle wall is drawn
  // after the three inner turrets to hide their feet, and before the two corner ones, which stand
  // in front of it.
  const turret = (x: number, top: number, half: number) => [
    rect(x - half, top, half * 2, 450 - top, barrel('#fdeedd')),
    rect(x - half - 3, top, half * 2 + 6, 8, barrel('#f3c5bd')),
    path(
      `M${x - half - 6} ${top}Q${x - 5} ${top - half * 1.5} ${x} ${top - half * 3.4}Q${x + 5} ${top - half * 1.5} ${x + half + 6} ${top}Z`,
      barrel('#2fa39c'),
    ),
    path(`M${x} ${top - half * 3.4}v-14l15 5-15 5`, '#f26d6d'),
    [22, 62].map(drop => rect(x - 4, top + drop, 8, 19, '#5a6c9c', 4)),
  ]
  // The swing shrinks from 95 to 35 along the track, so later crests are lower: the first is near
  // y = 239 at i = 14, the next near 274 at i = 49. The cars take every second point from 12 to
  // 18, which places them around the first crest.
  const track = times(61, (i): Point => [i * 6 - 10, 320 - Math.cos(i / 5.5 - 2.6) * (95 - i)])
  // Spokes and cabins share a step of 18 degrees (pi / 10), so a cabin hangs at the end of each
  // spoke. Spokes are turned, but cabins are only moved along the circle, which keeps them
  // upright.
  return mirrored(
    480,
    DAY,
    sky(DAY, 460, 51),
    track.map(([x, y], i) => i % 3 === 0 && stroke(`M${x} ${y}V460l18-60`, '#f4f7fa', 2)),
    stroke(through(track), '#ee5f55', 6),
    track.slice(12, 20).map(([x, y], i) => i % 2 === 0 && rect(x - 5, y - 13, 11, 10, '#ffc24d', 3)),
    put(
      560,
      240,
      100,
      times(20, i => turn(i * 18, stroke('M0 0V-180L46-143 0-150', WHITE, 1.8))),
      [180, 150, 60].map(r => stroke(`M${-r} 0a${r} ${r} 0 1 0 ${r * 2} 0 ${r} ${r} 0 1 0 ${-r * 2} 0`, WHITE, 4)),
      stroke('M-80 220 0 0 80 220', '#e3ebf2', 10),
      dot(0, 0, 15, ball('#ffc24d')),
      times(20, i =>
        put(
          Math.sin((i * Math.PI) / 10) * 180,
          Math.cos((i * Math.PI) / 10) * 180,
          100,
          rect(-11, 0, 22, 25, ball(cycle(paints, i)), 8),
          rect(-8, 5, 16, 8, '#e6f6ff', 2),
        ),
      ),
    ),
    grove([0, 900], 470, 95, 13, [LEAF, '#6aa84a']),
    turret(350, 240, 22),
    turret(305, 300, 16),
    turret(397, 290, 16),
    masonry([270, 430], [370, 470], '#fbe6d2', 22),
    turret(262, 350, 19),
    turret(438, 350, 19),
    path('M330 470V425a20 20 0 0 1 40 0V470Z', warmGlass()),
    put(
      730,
      468,
      100,
      rect(-66, -56, 132, 56, warmGlass()),
      times(7, i => rect(i * 21.5 - 66, -56, 3, 56, '#b5763a')),
      times(8, i => path(`M0-108 ${i * 20 - 80}-58q10 14 20 0Z`, i % 2 ? WHITE : '#ee5f55')),
    ),
    masonry([0, 900], [468, 481], '#e6dccb'),
    hedge([0, 310], 472, 25, [LEAF, '#ee7fa5']),
    hedge([400, 650], 472, 25, [LEAF, '#ee7fa5']),
  )
}

/**
 * The upper hall is drawn before the lower one, whose roof then overlaps it, and the gate wall
 * starts at 325, where the lower hall stands. The lantern is nested in the sampan's put, so it
 * moves and shrinks with the boat, to 76 percent of 24.
 */
const oldTown = (): Art => [
  mirrored(
    450,
    DUSK,
    sky(DUSK, 380, 53),
    hills(340, 190, '#5a689c', DUSK.haze, 19),
    pagoda(730, 330, 3, DUSK),
    tint(DUSK.ambient, grove([0, 900], 400, 170, 9, [LEAF, '#3c8348'])),
    hall(450, 235, 78, 56, DUSK),
    hall(450, 325, 112, 64, DUSK),
    masonry([310, 590], [325, 450], '#8a8299'),
    path('M415 450V405a35 35 0 0 1 70 0V450Z', warmGlass()),
    [90, 810].map(x => [hall(x, 335, 85, 60, DUSK, '#a5643c'), hall(x, 428, 105, 68, DUSK, '#a5643c')]),
    [255, 645].map(x => whiteHouse(x, 428, 56, 125, DUSK, true)),
    masonry([0, 900], [426, 451], '#7d7892'),
    put(450, 451, 92, archBridge('#b5a6ad')),
  ),
  put(620, 535, 76, sampan(), put(-60, -52, 24, lantern())),
  times(9, i => put(90 + i * 52, 500 + ((i * 37) % 80), 100, glow(0, 0, 24), rect(-4, -6, 8, 8, '#ffe2a0', 2))),
]

/**
 * Order decides the names here too, from sight-1 for pagodaPark to sight-4 for oldTown.
 */
export const sights = [pagodaPark, cloudMountain, themePark, oldTown]

/** Views from a window, with the horizon at about the eye level of the interiors. */
export const outlooks = {
  city: (light: Light): Art => [
    sky(light, 340, 3),
    skyline(380, 200, light, 0.6, 2),
    skyline(470, 230, light, 0.25, 5),
    tint(light.ambient, hedge([-20, 920], 520, 80)),
  ],
  // Two ways to apply the light: lit for a single colour that a drawing function wants, tint for
  // finished palms whose colours are fixed inside.
  sea: (light: Light): Art => [
    sky(light, 285, 6),
    hills(283, 40, lit(light, '#7fb0c4'), light.haze, 3),
    sea(283, 520, light),
    put(230, 312, 30, sailboat()),
    tint(light.ambient, put(90, 520, 400, palm(14)), put(760, 520, 400, palm(-12))),
  ],
  // Each peak uses its x as seed, so the three differ. The meadow starts at 345, five units above
  // their base, to cover the ragged feet.
  peaks: (light: Light): Art => [
    sky(light, 320, 8),
    [110, 400, 720].map(x => snowPeak(x, 350, 190, light, x)),
    rect(0, 345, 900, 255, '#6f9f6a'),
    forest([0, 900], 380, 70, 50, '#4a8070'),
    forest([0, 900], 480, 150, 26, '#2f6a4f'),
  ],
  karst: (light: Light): Art =>
    mirrored(350, light, sky(light, 320, 4), karstRange(350, light), hedge([0, 900], 354, 24)),
  // The hills are filled down to 30 units below their base, to 370, so the lawn from 350 overlaps
  // them without a gap.
  garden: (light: Light): Art => [
    sky(light, 340, 9),
    hills(340, 150, '#9cc0c4', light.haze, 4),
    rect(0, 350, 900, 250, down('#b5d47a', '#6aa84a')),
    grove([-20, 920], 400, 220, 7, ['#6aa84a', BLOSSOM, LEAF]),
    hedge([0, 900], 450, 60),
  ],
}
