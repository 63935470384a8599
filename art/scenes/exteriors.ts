// The sixteen hotels, seen from outside.
import {
  archBridge,
  block,
  car,
  chalet,
  ferry,
  hall,
  lantern,
  lattice,
  masonry,
  parasol,
  sailboat,
  sampan,
  skyline,
  streetLamp,
  tiledRoof,
  walker,
  warmGlass,
  whiteHouse,
} from './buildings'
import {
  birds,
  BLOSSOM,
  bush,
  DAY,
  DUSK,
  foliage,
  forest,
  GINKGO,
  grove,
  hedge,
  hills,
  houseplant,
  LEAF,
  lit,
  MAPLE,
  mirrored,
  mist,
  MORNING,
  NIGHT,
  palm,
  rock,
  sea,
  sky,
  snowPeak,
  SUNSET,
  tree,
  willow,
  type Light,
} from './nature'
import {
  across,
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
  path,
  put,
  rect,
  ruffle,
  shadow,
  slant,
  stroke,
  times,
  tint,
  transform,
  type Art,
  type Range,
} from './svg'
import { standing, View, type Model, type Thing } from './view'

const GREENS = [LEAF, '#3c8348', '#6aa84a']

/**
 * building is used twice, handed to v.reflect and called with v, so it must draw with the view it
 * receives: callers use their w, not the v around it. The reflection stays below the horizon, is
 * faded to 0.28 and comes first, so that the building stands over it.
 */
function forecourt(v: View, light: Light, building: Model): Art {
  const top = v.horizon + 4
  return [
    rect(0, top, 900, 600 - top, down(lit(light, '#cfd2d0'), lit(light, '#8f99a3'))),
    times(40, i => v.line([i * 40 - 800, 0, -900], [i * 40 - 800, 0, 0], '#ffffff30', 1)),
    clip(`M0 ${top}H900V600H0Z`, fade(0.28, blur(2, v.reflect(building)))),
    building(v),
  ]
}

/**
 * The nearest layer, so callers draw it last. Its base at 612 lies below the canvas edge at 600,
 * and the gap from 250 to 670 keeps the entrance in view.
 */
const flowerBeds = (light: Light, flowers = '#e0709a') =>
  tint(
    light.ambient,
    hedge([-40, 250], 612, 56, [LEAF, flowers, '#3c8348']),
    hedge([670, 950], 612, 56, ['#3c8348', flowers, LEAF]),
  )

function glassTower(): Art {
  const v = new View([620, 40, -900], -0.6, 522, 640)
  // Layers run from far to near. In the forecourt the roof storey comes before the tower that
  // hides its foot, and the lobby, with its front at z = -50, comes last. The tower starts at 60
  // and the lobby is 72 high, so the overlap hides the seam.
  return [
    sky(DAY, 520, 2),
    skyline(530, 270, DAY, 0.66, 1),
    skyline(530, 170, DAY, 0.35, 2),
    forecourt(v, DAY, w => [
      block(w, DAY, { x: [-290, -110], y: [60, 570], z: [30, 200], style: 'stone', colour: '#f1ece2' }),
      block(w, DAY, { x: [-80, 70], y: [760, 830], z: [20, 140], style: 'glass', colour: '#dbe9f2' }),
      block(w, DAY, { x: [-110, 110], y: [60, 760], z: [0, 170], style: 'glass', colour: '#dbe9f2' }),
      block(w, DAY, { x: [-340, 200], y: [0, 72], z: [-50, 180], style: 'lobby', colour: '#f4f0e8' }),
    ]),
    grove([-30, 270], 556, 135, 5, GREENS),
    grove([660, 930], 556, 145, 4, GREENS),
    put(400, 566, 22, car('#f4f6f8')),
    put(540, 576, 25, car('#2c3e5c')),
    flowerBeds(DAY),
  ]
}

function decoTower(): Art {
  const v = new View([-420, 40, -900], 0.42, 520, 660)
  // A tier runs from z to 190 - z, so all of them share the centre z = 95 with the drum: 50 gives
  // 50 to 140, 25 gives 25 to 165.
  const tier = (w: View, half: number, y: Range, z: number) =>
    block(w, SUNSET, { x: [-half, half], y, z: [z, 190 - z], style: 'stone', colour: '#c9a58f' })
  // The eye is on the left, at x = -420, so the right wing is painted before the main tier and the
  // left wing after it. The tiers go from top to bottom, each covering the foot of the one above.
  return [
    sky(SUNSET, 520, 5, [150, 360]),
    skyline(528, 230, SUNSET, 0.6, 4),
    skyline(528, 130, SUNSET, 0.3, 6),
    forecourt(v, SUNSET, w => [
      w.drum(0, [680, 810], 95, 26, '#e9bd74', 1),
      tier(w, 48, [580, 670], 50),
      tier(w, 90, [450, 580], 25),
      block(w, SUNSET, { x: [140, 290], y: [60, 300], z: [20, 170], style: 'stone', colour: '#b08a7a' }),
      tier(w, 140, [60, 450], 0),
      block(w, SUNSET, { x: [-290, -140], y: [60, 300], z: [20, 170], style: 'stone', colour: '#b08a7a' }),
      block(w, SUNSET, { x: [-300, 300], y: [0, 66], z: [-40, 170], style: 'lobby', colour: '#f7e3c6' }),
    ]),
    tint(
      SUNSET.ambient,
      grove([-30, 200], 560, 150, 3, [GINKGO, '#d99536']),
      grove([690, 930], 560, 160, 3, [GINKGO, '#d99536']),
    ),
    [270, 630].map(x => put(x, 580, 100, streetLamp(SUNSET))),
    put(470, 570, 24, car('#30303c')),
    flowerBeds(SUNSET, MAPLE),
  ]
}

function riverTowers(): Art {
  const v = new View([420, 10, -1200], -0.33, 432, 700)
  // mirrored works on finished art, so the blocks can use v directly here. The towers span -215 to
  // -55 and 45 to 205; the block at 590 bridges the gap of 100 and is painted after both. The
  // ferry stays outside, so it is not mirrored.
  return [
    mirrored(
      440,
      NIGHT,
      sky(NIGHT, 440, 3),
      glow(730, 90, 110, '#cfdcff', 0.5),
      dot(730, 90, 19, '#fdf6dc'),
      skyline(440, 230, NIGHT, 0.6, 8),
      skyline(440, 150, NIGHT, 0.2, 9),
      glow(450, 400, 340, '#ffab6b', 0.45),
      [-215, 45].map(x =>
        block(v, NIGHT, { x: [x, x + 160], y: [50, 590], z: [0, 130], style: 'glass', colour: '#7f98c4' }),
      ),
      block(v, NIGHT, { x: [-240, 235], y: [590, 626], z: [-10, 140], style: 'lobby', colour: '#c9d3ea' }),
      block(v, NIGHT, { x: [-330, 300], y: [0, 66], z: [-50, 140], style: 'lobby', colour: '#c9d3ea' }),
      tint(NIGHT.ambient, grove([0, 280], 438, 50, 9, GREENS), grove([660, 900], 438, 50, 8, GREENS)),
      rect(0, 434, 900, 7, '#1c2547'),
      times(22, i => put(i * 42 + 8, 436, 26, streetLamp(NIGHT))),
    ),
    put(610, 520, 75, ferry()),
  ]
}

function roundTower(): Art {
  const v = new View([0, 20, -1000], 0, 462, 700)
  // Swings between 92 and 144: it is 118 at floor 0 and almost 144 at floor 8.
  const radius = (floor: number) => 118 + Math.sin(floor / 5.2) * 26
  // Floors are drawn from 18 down to 0, because the eye at height 20 looks up at them and a lower
  // floor has to cover the one above. The lobby, 56 high, then hides floor 0, whose slab ends at
  // 55.
  return [
    mirrored(
      484,
      MORNING,
      sky(MORNING, 470, 7, [720, 270]),
      hills(460, 140, '#a9c6cc', MORNING.haze, 3),
      skyline(480, 170, MORNING, 0.6, 12),
      times(19, i => 18 - i).map(floor => [
        v.drum(0, [floor * 30 + 50, floor * 30 + 55], 60, radius(floor) + 9, '#fffdf6'),
        v.drum(0, [floor * 30 + 22, floor * 30 + 45], 60, radius(floor), '#4f9fb8'),
        times(15, k => {
          // The angle runs from 0.1 to 3.04, just inside half a turn, so the glazing bars stay on
          // the front half of the drum, where z is below its centre at 60.
          const [x, z] = [Math.cos(k * 0.21 + 0.1) * radius(floor), 60 - Math.sin(k * 0.21 + 0.1) * radius(floor)]
          return v.line([x, floor * 30 + 24, z], [x, floor * 30 + 45, z], '#ffffff70', 1.4)
        }),
      ]),
      block(v, MORNING, { x: [-250, 250], y: [0, 56], z: [-90, 100], style: 'lobby', colour: '#fbf8f0' }),
      rect(0, 476, 900, 9, '#7fae58'),
      grove([-20, 310], 482, 100, 7, [LEAF, BLOSSOM, '#6aa84a']),
      grove([590, 920], 482, 100, 7, [BLOSSOM, LEAF, '#6aa84a']),
    ),
    birds(190, 170),
    willow([-10, 150], 300),
  ]
}

/**
 * x is the middle of the window and y its foot. The sides rise by height - width / 2 and a half
 * circle adds the rest: 40 by 78 gives 58 + 20. height must therefore be at least half of width.
 */
function archWindow(x: number, y: number, width: number, height: number, trim: string, pane: string): Art {
  const outline = `M${x - width / 2} ${y}v${width / 2 - height}a${width / 2} ${width / 2} 0 0 1 ${width} 0V${y}Z`
  return [
    transform('translate(3 3)', stroke(outline, '#1a142838', 9)),
    stroke(outline, trim, 9),
    path(outline, pane),
    stroke(
      `${outline}M${x} ${y}v${-height}M${x - width / 2} ${y - height + width / 2}h${width}M${x - width / 2} ${y - height * 0.35}h${width}`,
      '#3a3533',
      1.8,
    ),
  ]
}

const cornice = ([from, to]: Range, y: number, colour: string): Art => [
  rect(from, y + 8, to - from, 14, down('#1a142860', '#1a142800')),
  cells([from, to], Math.round((to - from) / 13), 0.25).map(([x]) => rect(x, y + 7, 6, 6, colour)),
  rect(from - 7, y, to - from + 14, 8, down(lighter(colour, 0.4), darker(colour, 0.1))),
]

/**
 * Bars stand only at the start of each cell, so the range is 5 longer than the rail: with half 28
 * the step is 61 / 11 = 5.5, and the last bar lands at about x + 27.5, by the right end.
 */
const railing = (x: number, y: number, half: number): Art => [
  stroke(
    `M${x - half} ${y - 22}h${half * 2}${cells([x - half, x + half + 5], 11)
      .map(([at]) => `M${at} ${y}v-22`)
      .join('')}`,
    '#282c33',
    1.3,
  ),
  rect(x - half - 3, y, half * 2 + 6, 5, '#e9dfcd'),
  foliage(x, y - 4, half * 0.9, 8, LEAF, x),
  foliage(x, y - 9, half * 0.7, 5, '#e8668a', y),
]

function townhouse(): Art {
  const trim = '#f5ead6'
  const bays = times(5, i => 282 + i * 84)
  // Neighbours and roof come first, then the two masonry layers that meet at 400, then what is
  // fixed to them. Index 2 is the middle bay, with a taller opening and no awning. Upper windows
  // are warm where (i + row) % 3 is 0: bays 0 and 3 in the first row, bay 2 in the second.
  return [
    sky(MORNING, 500, 9),
    (
      [
        [-20, '#ddd0b8'],
        [680, '#c2c9c6'],
      ] as const
    ).map(([x, colour]) => [
      rect(x, 200, 240, 330, down(colour, darker(colour, 0.2))),
      cornice([x, x + 240], 196, trim),
      times(9, i =>
        archWindow(x + 45 + (i % 3) * 75, 300 + Math.floor(i / 3) * 100, 32, 60, trim, slant('#b9d6e3', '#4c6c85')),
      ),
    ]),
    path('M222 150 254 72H646L678 150Z', down('#66748a', '#3c4658')),
    rect(290, 44, 30, 30, '#a5573f'),
    rect(580, 44, 30, 30, '#a5573f'),
    bays.map(x => archWindow(x, 140, 26, 44, trim, slant('#cfe6f0', '#5d82a0'))),
    masonry([228, 672], [150, 400], '#c9704f', 15),
    masonry([228, 672], [400, 530], '#f0e4cd', 56),
    [146, 392].map(y => cornice([228, 672], y, trim)),
    [262, 370].map((y, row) =>
      bays.map((x, i) => [
        archWindow(x, y, 40, 78, trim, (i + row) % 3 ? slant('#cfe6f0', '#4c6c85') : warmGlass()),
        railing(x, y, 28),
      ]),
    ),
    bays.map((x, i) => [
      archWindow(x, i === 2 ? 528 : 512, 54, i === 2 ? 104 : 84, trim, warmGlass()),
      i !== 2 && [path(`M${x - 30} 424h60l8 32v8h-76v-8Z`, down('#2f7a5f', '#1c5240')), rect(x - 38, 457, 76, 2, trim)],
    ]),
    rect(0, 528, 900, 72, down('#d5cdbf', '#a39e98')),
    rect(0, 566, 900, 34, down('#6b717c', '#868c95')),
    rect(395, 526, 110, 8, '#f0e9dc'),
    [398, 502].map(x => put(x, 540, 80, houseplant('#39434a'))),
    hedge([236, 376], 536, 26),
    hedge([526, 666], 536, 26),
    shadow(120, 556, 170, 14, 0.3),
    shadow(820, 556, 170, 14, 0.3),
    put(80, 556, 400, tree('#6aa84a', 4)),
    put(830, 556, 380, tree(LEAF, 6)),
    put(206, 556, 150, streetLamp(MORNING)),
    put(590, 556, 68, walker('#c99a62')),
  ]
}

function arcadeStreet(): Art {
  const houses = (
    [
      [-40, 200, '#a9cdc0'],
      [200, 150, '#f5d9a0'],
      [460, 180, '#f3bba6'],
      [700, 215, '#dfe3e6'],
    ] as const
  ).map(([x, top, paint], house) => {
    // The second house is wider, so that the fronts meet: it runs from 200 to 460, where the third
    // begins.
    const width = house === 1 ? 260 : 240
    const [wall, trim] = [lit(SUNSET, paint), '#fbe9d6']
    const bays = cells([x + 8, x + width - 8], 3).map(bay => lerp(bay, 0.5))
    // The cornice at 376 parts the two rows of windows from the arcade, whose arches stand on 500.
    // A window stays dark where i + row + house is a multiple of 4.
    return [
      put(
        x + width / 2,
        top,
        100,
        path('M-90 0V-22H-56Q-40-24-34-42 0-78 34-42 40-24 56-22H90V0Z', wall),
        stroke('M-90-22H-56Q-40-24-34-42 0-78 34-42 40-24 56-22H90', trim, 5),
        dot(0, -30, 13, trim),
        dot(0, -30, 8, darker(wall, 0.3)),
      ),
      rect(x, top, width, 500 - top, down(wall, darker(wall, 0.12))),
      [x, x + width - 9].map(at => rect(at, top, 9, 500 - top, barrel(trim))),
      [top, 376].map(y => cornice([x, x + width], y, trim)),
      cells([top + 16, 376], 2).map(([from, to], row) =>
        bays.map((at, i) => [
          [-32, 21].map(side => rect(at + side, from + 30, 11, to - from - 42, '#3c7466')),
          archWindow(at, to - 12, 32, to - from - 28, trim, (i + row + house) % 4 ? warmGlass() : '#66709a'),
          row === 1 && railing(at, to - 10, 25),
        ]),
      ),
      bays.map(at => [
        archWindow(at, 500, 60, 96, trim, down('#7a4326', '#f0ab58', '#ffe3a8')),
        lattice(at - 19, 450, 38, 50, '#6b3f26'),
        put(at, 414, 26, lantern()),
      ]),
    ]
  })
  // The spread changes the water in a copy and leaves the shared DUSK alone. Moving the houses by
  // 60 bares a strip at the left, which the rect from 0 to 22 fills. The lanterns follow the
  // string: at x = 450 one sits at 101.9, and its cord reaches 9 higher, to about the string's
  // 92.5.
  return [
    mirrored(
      512,
      { ...DUSK, water: ['#a08a8c', '#4c4a66'] },
      sky(DUSK, 380, 11),
      transform('translate(60)', houses),
      rect(0, 230, 22, 280, '#a8928f'),
      rect(0, 498, 900, 14, '#b5a097'),
      [260, 520, 760].map(x => put(x, 508, 62, houseplant('#8a4f38'))),
      put(420, 510, 56, walker('#b8483c')),
      put(442, 510, 60, walker('#3a5578')),
    ),
    stroke('M0 40Q450 150 900 30', '#2c2a40', 1.4),
    times(9, i => put(50 + i * 100, 102 - (i - 3.8) ** 2 * 2.8, 36, lantern())),
  ]
}

function courtyard(): Art {
  const v = new View([0, 20, -110], 0, 370, 520)
  const wing = (x: number) => hall(x, 452, 130, 96, MORNING)
  // The rear hall, with its foot at 262, comes before the main hall at 444, which covers its lower
  // part. Each step is 14 wider than the last and starts 7 further left, so the flight stays
  // centred on 450. The view serves only the paving.
  return [
    sky(DAY, 420, 13),
    hills(340, 170, '#8fb5c4', DAY.haze, 8),
    grove([0, 900], 400, 240, 7, GREENS),
    rect(0, 350, 900, 92, down('#c9c6bd', '#f3efe4')),
    tiledRoof(450, 352, 600, 16),
    rect(0, 440, 900, 160, down('#c9c2b4', '#9d9a96')),
    times(41, i => v.line([i * 8 - 160, 0, -80], [i * 8 - 160, 0, 36], '#4a484840', 0.3)),
    times(12, i => v.line([-200, 0, 30 - i * 9], [200, 0, 30 - i * 9], '#4a484840', 0.3)),
    wing(70),
    wing(830),
    hall(450, 262, 140, 84, MORNING),
    hall(450, 444, 205, 128, MORNING),
    shadow(450, 480, 340, 24, 0.3),
    masonry([215, 685], [444, 472], '#d9d3c6', 46),
    times(5, i => rect(380 - i * 7, 444 + i * 8, 140 + i * 14, 8, down('#f3eee3', '#a8a398'))),
    [318, 582].map(x => [
      shadow(x, 518, 46, 8),
      put(x, 482, 40, bush(LEAF, x)),
      path(`M${x - 32} 480h64q4 30-14 38h-36q-18-8-14-38`, barrel('#547f9c')),
    ]),
    shadow(130, 560, 170, 22, 0.3),
    put(100, 560, 370, tree(BLOSSOM, 5)),
    shadow(810, 560, 150, 20, 0.3),
    put(820, 560, 310, tree(GINKGO, 2)),
    put(735, 574, 52, rock()),
    hedge([760, 930], 596, 48),
  ]
}

function waterTown(): Art {
  const light = { ...DAY, water: MORNING.water }
  const town = mirrored(
    440,
    light,
    sky(light, 380, 15),
    hills(340, 170, lit(light, '#93b5bd'), light.haze, 2),
    tint(light.ambient, grove([0, 900], 380, 190, 8, [LEAF, '#6aa84a', BLOSSOM])),
    whiteHouse(300, 400, 70, 190, light, true),
    whiteHouse(640, 400, 80, 170, light, false),
    whiteHouse(50, 418, 85, 150, light, true),
    whiteHouse(220, 418, 85, 135, light, false),
    whiteHouse(830, 418, 85, 160, light, true),
    whiteHouse(470, 418, 105, 190, light, true),
    masonry([0, 900], [416, 441], lit(light, '#aaa89e')),
    tint(light.ambient, hedge([310, 420], 420, 30, [LEAF, '#e0709a']), hedge([520, 600], 420, 28)),
    put(730, 441, 95, path('M-64 0A64 64 0 0 1 64 0Z', down('#25403f', '#5f8f88')), archBridge('#b9b8b0')),
  )
  return [town, put(400, 525, 92, sampan()), willow([-10, 190], 270)]
}

/**
 * Built upwards from the ground, as later parts cover earlier ones. The back rises from the end of
 * the cushion at z = 3 to a height of 8.6 at z = 9. As a Model it can be placed many times, each
 * time with its own position and turn.
 */
export const lounger =
  (colour = '#fdf9f0'): Model =>
  v => [
    v.shadow([-4, 5], [-11, 9], 0.12),
    [-9, 6].map(z => v.box([-3.4, 3.4], [0, 2], [z, z + 1], '#7c5636')),
    v.box([-3.6, 3.6], [2, 2.8], [-10, 8], '#a87a4c'),
    v.box([-3.3, 3.3], [2.8, 3.7], [-10, 3], colour),
    v.face(
      [
        [-3.3, 3.7, 3],
        [3.3, 3.7, 3],
        [3.3, 8.6, 9],
        [-3.3, 8.6, 9],
      ],
      down(colour, darker(colour, 0.14)),
    ),
    v.flat([-3.3, 3.3], 3.8, [-8, -5], '#3bb0b5'),
  ]

/**
 * outline is a closed path in canvas coordinates and top is roughly its highest y: the fill starts
 * at top - 10 and the ripples spread from top down to 600. The reflection has to arrive already
 * upside down.
 */
export function poolWater(outline: string, top: number, light: Light, reflection: Art): Art {
  const roll = chance(top)
  const colours = light.lit > 0.3 ? ['#58c4d6', '#1a74a8'] : ['#7fe3e6', '#27bcd8', '#0f92c4']
  // The water covers the inner half of the pale rim. The second stroke lies inside the clip, so
  // only the inner 3.5 of its 7 units darken the edge.
  return [
    stroke(outline, lit(light, '#fffaf0'), 10),
    clip(
      outline,
      rect(0, top - 10, 900, 610 - top, down(...colours)),
      fade(0.34, ruffle('.012 .14', 18, 1, reflection)),
      ruffle(
        '.03 .09',
        30,
        0.6,
        times(110, () => {
          // One roll sets place and size together, which gives depth: 0 is a ripple at the top, 30
          // long and 0.7 thick; 1 would be one at 600, 80 long and 1.9 thick.
          const near = roll()
          return stroke(
            `M${roll(-40, 900)} ${lerp([top, 600], near)}q${14 + near * 20} ${-4 - near * 9} ${30 + near * 50} 0`,
            '#ffffff48',
            0.7 + near * 1.2,
          )
        }),
      ),
      stroke(outline, '#0b6b9440', 7),
    ),
  ]
}

function beachResort(): Art {
  const v = new View([0, 34, -520], 0, 372, 620)
  // A Model, because it serves both as the building and as its reflection in the pool. The wings
  // turn by 0.35 in opposite directions and come first. The tiled roof precedes the middle block,
  // whose own slab then covers the roof's foot.
  const building: Model = w => [
    (
      [
        [-1, -0.35],
        [1, 0.35],
      ] as const
    ).map(([side, angle]) =>
      block(w.from(side * 165, 0, angle), DAY, {
        x: [-95, 95],
        y: [0, 150],
        z: [0, 70],
        style: 'balcony',
        colour: '#fffdf8',
      }),
    ),
    w.put([0, 214, -32], 100, tiledRoof(0, 0, 104, 36, '#d9784a')),
    block(w, DAY, { x: [-76, 76], y: [44, 210], z: [-20, 70], style: 'balcony', colour: '#fffdf8' }),
    block(w, DAY, { x: [-80, 80], y: [0, 40], z: [-40, 70], style: 'lobby', colour: '#fffdf8' }),
  ]
  return [
    sky(DAY, 370, 17),
    sea(360, 415, DAY),
    rect(0, 408, 900, 192, down('#f6ead0', '#e6cfa8')),
    building(v),
    hedge([90, 350], 430, 26, [LEAF, '#e0609a']),
    hedge([550, 810], 430, 26, [LEAF, '#e0609a']),
    poolWater(
      'M300 448H600Q720 450 740 490T930 560V640H-30V560Q140 540 160 490T300 448Z',
      448,
      DAY,
      v.reflect(building),
    ),
    [230, 670].map(x => put(x, 446, 62, parasol())),
    [-1, 1].map(side => v.arrange([side * 98, -335, lounger(), side * 0.9], [side * 102, -360, lounger(), side * 0.9])),
    put(170, 440, 210, palm(8)),
    put(735, 440, 230, palm(-9)),
    put(40, 520, 450, palm(13)),
    put(868, 520, 420, palm(-12)),
  ]
}

function waterVillas(): Art {
  // Drawn in its own units with the waterline at 0, so x and size are enough to place it. The roof
  // comes last and overlaps the top of the lit room.
  const villa = (x: number, size: number) =>
    put(
      x,
      420,
      size,
      times(7, i => rect(-114 + i * 37, -24, 5, 24, '#4c3429')),
      rect(-80, -92, 160, 66, '#7c4f34'),
      cells([-76, 76], 5, 0.08).map(([from, to]) => rect(from, -86, to - from, 56, warmGlass())),
      rect(-124, -30, 248, 8, down('#c08c5e', '#6b452e')),
      stroke(`M-122-46H122${times(13, i => `M${i * 20 - 120}-46v16`).join('')}`, '#573a2a', 1.5),
      grain(
        '.5 .04',
        0.6,
        path('M-122-82Q-50-118-12-172H12Q50-118 122-82 0-74-122-82', across('#e0b277', '#a5754c', '#6f4c38')),
      ),
    )
  // The largest villa, at 450, is the last of the four and so stands in front. Beach, palms and
  // hedge stay outside mirrored and cover the lower corners.
  return [
    mirrored(
      420,
      { ...SUNSET, water: ['#f5c09c', '#1f8fa8'] },
      sky(SUNSET, 400, 19, [622, 352]),
      hills(392, 60, '#a583a5', SUNSET.haze, 5),
      sea(388, 422, SUNSET),
      rect(0, 398, 620, 4, '#6b4a3a'),
      villa(70, 60),
      villa(220, 76),
      villa(800, 62),
      villa(450, 130),
    ),
    tint(
      '#b79a9c',
      path('M-10 520Q140 520 300 600H-10Z', '#f5dcb5'),
      put(30, 580, 540, palm(18)),
      put(895, 640, 560, palm(-14)),
      hedge([-40, 150], 610, 70),
    ),
  ]
}

function cliffResort(): Art {
  const v = new View([230, 62, -370], -0.56, 335, 660)
  // A storey is 44 high, and the roof slab that block adds takes 6 more, so the next one starts
  // exactly on it at 50. Going up, the right end draws in by 52 and the front steps back by 22,
  // which leaves terraces. The bushes follow the same steps and come after the storeys.
  const building: Model = w => [
    times(4, i =>
      block(w, DAY, {
        x: [-300, 90 - i * 52],
        y: [i * 50, i * 50 + 44],
        z: [i * 22, 150],
        style: 'balcony',
        colour: '#fffaf0',
        floors: 1,
      }),
    ),
    times(4, i => [
      w.put([72 - i * 52, i * 50 + 50, i * 22], 19, bush(i % 2 ? LEAF : '#e0559a', i)),
      w.put([-150 - i * 20, i * 50 + 44, i * 22 - 14], 17, bush('#e0559a', i)),
    ]),
  ]
  // Ground, joints and shadow precede the building, and the pool follows it. The pool's outline
  // comes from the same view as the terrace, with a Z added to close it for the clip.
  return [
    sky(DAY, 335, 21),
    hills(335, 60, '#7fb0c4', DAY.haze, 11),
    sea(335, 520, DAY),
    put(820, 372, 40, sailboat()),
    grove([-40, 330], 400, 230, 4, GREENS),
    hedge([-20, 300], 410, 50),
    v.flat([-900, 330], 0, [-400, 150], down('#f3e7d0', '#dcbb8e')),
    times(60, i => v.line([i * 10 - 270, 0, -400], [i * 10 - 270, 0, 150], '#9a6c4328', 0.4)),
    v.shadow([-300, 130], [-20, 150], 0.25),
    building(v),
    poolWater(`${v.flatOutline([-130, 190], 0, [-250, -70])}Z`, 410, DAY, v.reflect(building)),
    v.arrange(
      ...times(6, (i): Thing => [-80 + i * 44, -42, lounger()]),
      [-30, -34, standing(42, parasol())],
      [120, -30, standing(42, parasol())],
      [135, 70, standing(190, palm(12))],
      [165, 30, standing(130, palm(20))],
    ),
    put(30, 590, 520, palm(7)),
    hedge([800, 940], 615, 70, ['#e0559a', LEAF]),
    hedge([-40, 230], 615, 75, [LEAF, '#e0559a']),
  ]
}

function mountainLodge(): Art {
  const v = new View([190, 26, -330], -0.5, 450, 600)
  // The outer peaks come first, so the highest, in the middle, overlaps them. The path widens from
  // 70 at y = 502 to 240 at y = 600, which makes it seem to come towards the viewer.
  return [
    sky(DAY, 400, 23),
    snowPeak(150, 420, 270, DAY, 2),
    snowPeak(790, 420, 260, DAY, 5),
    snowPeak(500, 420, 370, DAY, 3),
    hills(440, 110, '#4f8586', DAY.haze, 4),
    forest([0, 900], 470, 110, 44, '#3b7562'),
    rect(0, 466, 900, 134, down('#a5c462', '#4f9042')),
    shadow(460, 504, 300, 18),
    v.arrange([-125, 40, chalet(DAY, 50, 44, 84)], [0, 0, chalet(DAY, 66, 60, 128)]),
    path('M400 502H470Q450 540 620 600H380Q420 540 400 502', down('#e3d6b8', '#c4b08c')),
    hedge([240, 390], 516, 26, [LEAF, '#e58bb0']),
    hedge([500, 660], 522, 28, [LEAF, GINKGO]),
    forest([-20, 150], 560, 300, 3, '#2a6648'),
    forest([740, 920], 560, 280, 3, '#2a6648'),
    put(690, 580, 36, rock()),
    flowerBeds(DAY, '#b58ad6'),
  ]
}

function lakeLodge(): Art {
  const v = new View([120, 14, -440], -0.26, 392, 620)
  // The side chalets stand 20 behind the middle one, each 125 from it. Boat and rocks are painted
  // after mirrored, over the water.
  return [
    mirrored(
      414,
      MORNING,
      sky(MORNING, 330, 25, [210, 130]),
      hills(330, 230, '#8fb0c6', MORNING.haze, 14),
      hills(380, 190, '#5c8d98', MORNING.haze, 21),
      mist(290, 0.6),
      forest([0, 900], 404, 130, 36, '#3f7560'),
      grove([-20, 920], 412, 125, 12, [GINKGO, MAPLE, '#8aa544']),
      rect(0, 404, 900, 10, '#6f7a45'),
      v.arrange(
        [-125, 20, chalet(MORNING, 42, 26, 92, '#b57a48')],
        [125, 20, chalet(MORNING, 42, 26, 92, '#b57a48')],
        [0, 0, chalet(MORNING, 60, 40, 150, '#b57a48')],
      ),
    ),
    put(610, 510, 62, sampan()),
    put(40, 615, 70, rock()),
    put(140, 612, 36, rock()),
  ]
}

function hotSpring(): Art {
  const roll = chance(4)
  // Lays stones along the pool's own ellipse, 375 by 92 about 450, 510. y points down, so 3.1 to
  // 6.3 is the far rim and 0 to 1.2 the near right. from may exceed to, as in 3.1 to 1.95. count
  // must be at least 2, since the step divides by count - 1.
  const stones = (from: number, to: number, count: number, size: number) =>
    times(count, i => {
      const angle = lerp([from, to], i / (count - 1))
      return put(
        450 + Math.cos(angle) * 375,
        510 + Math.sin(angle) * 92,
        size * roll(0.7, 1.25),
        rock(mix('#77748a', '#a08c84', roll())),
      )
    })
  // Finished art and not a Model, since the pool flips this same drawing. The eye's x is 1 and
  // must not be 0, because chalet takes its sign to choose the side it draws.
  const inn = [
    [250, 650].map(x => hall(x, 388, 90, 66, DUSK, '#c9965c')),
    chalet(DUSK, 86, 56, 108, '#c98c55')(new View([1, 22, -340], 0, 358, 580)),
  ]
  // The flip maps y to 800 - y, so a foot at 388 lands at 412. Far stones come before the mist and
  // the larger near ones after it. The near arcs stop at 1.2 and 1.95, which leaves the rim open
  // from about x = 311 to 586.
  return [
    sky(DUSK, 320, 27),
    hills(300, 200, '#66709f', DUSK.haze, 6),
    hills(360, 150, '#3f5578', DUSK.haze, 17),
    forest([0, 900], 400, 170, 26, '#27495a'),
    rect(0, 388, 900, 212, down('#55566b', '#2f3548')),
    inn,
    glow(450, 380, 300, '#ffbb70', 0.4),
    tint(
      '#d9c0cc',
      put(130, 440, 320, tree(MAPLE, 3)),
      put(790, 440, 290, tree('#d9483a', 8)),
      hedge([0, 260], 440, 44),
      hedge([650, 900], 440, 44),
    ),
    poolWater(
      'M75 510A375 92 0 1 1 825 510 375 92 0 1 1 75 510Z',
      420,
      DUSK,
      transform('translate(0 800) scale(1 -1)', inn),
    ),
    stones(3.1, 6.3, 22, 36),
    mist(450, 0.42, [170, 730]),
    mist(395, 0.2, [200, 700]),
    stones(0, 1.2, 7, 56),
    stones(3.1, 1.95, 7, 56),
    [205, 700].map(x =>
      put(
        x,
        450,
        100,
        glow(0, -50, 80),
        rect(-7, -38, 14, 38, barrel('#77748a')),
        lattice(-13, -64, 26, 26, '#4a4452'),
        tiledRoof(0, -63, 27, 14),
      ),
    ),
  ]
}

function businessHotel(): Art {
  const v = new View([-380, 22, -470], 0.66, 490, 620)
  // The eye is on the left, so the right-hand block comes first. The upright fin covers the joint
  // at x = -40 and rises 20 above the taller block. The canopy rests on posts 42 high and ends at
  // z = -24, on the front of the lobby.
  return [
    sky(DAY, 480, 29),
    skyline(496, 220, DAY, 0.62, 14),
    forecourt(v, DAY, w => [
      block(w, DAY, { x: [-40, 270], y: [56, 300], z: [10, 140], style: 'stone', colour: '#f2ede4' }),
      block(w, DAY, { x: [-130, -40], y: [56, 345], z: [-6, 150], style: 'glass', colour: '#35506b' }),
      w.box([-44, -28], [56, 365], [-22, 10], '#c48a52'),
      block(w, DAY, { x: [-140, 280], y: [0, 52], z: [-24, 150], style: 'lobby', colour: '#59626e' }),
      [-60, 50].map(x => w.box([x, x + 4], [0, 42], [-88, -84], '#d9dde0')),
      w.box([-70, 64], [42, 49], [-96, -24], '#f4f4f2'),
    ]),
    grove([690, 930], 520, 130, 4, GREENS),
    grove([-40, 220], 530, 190, 3, GREENS),
    put(560, 545, 32, car('#22304a')),
    put(350, 545, 40, walker('#40587a')),
    put(368, 546, 38, walker('#d9b58a')),
    flowerBeds(DAY, GINKGO),
  ]
}

function stackedHotel(): Art {
  const v = new View([300, 24, -560], -0.48, 468, 640)
  // Volumes are listed from the top down. Each gap of 6, such as 56 to 62 or 152 to 158, is taken
  // up by the roof slab that block adds to the volume below, so a change to one height means
  // moving those above it.
  return [
    sky(DUSK, 470, 31),
    skyline(474, 200, DUSK, 0.5, 18),
    forecourt(v, DUSK, w => [
      block(w, DUSK, { x: [-150, 90], y: [256, 346], z: [0, 130], style: 'glass', colour: '#e6ebf2' }),
      block(w, DUSK, { x: [-90, 180], y: [158, 250], z: [-14, 130], style: 'stone', colour: '#e0a670' }),
      block(w, DUSK, { x: [-250, 120], y: [62, 152], z: [-10, 130], style: 'balcony', colour: '#ffffff' }),
      block(w, DUSK, { x: [-220, 190], y: [0, 56], z: [-20, 130], style: 'lobby', colour: '#ffffff' }),
    ]),
    glow(450, 490, 280, '#ffc37a', 0.35),
    tint(DUSK.ambient, grove([-30, 210], 515, 160, 3, GREENS), grove([730, 930], 520, 170, 3, GREENS)),
    [230, 700].map(x => put(x, 545, 105, streetLamp(DUSK))),
    put(390, 530, 27, car('#d5d8e6')),
    flowerBeds(DUSK, '#b58ad6'),
  ]
}

/**
 * Holds the functions themselves, so importing the module draws nothing; a scene is drawn when its
 * entry is called.
 */
export const hotels: (() => Art)[] = [
  glassTower,
  decoTower,
  riverTowers,
  roundTower,
  townhouse,
  arcadeStreet,
  courtyard,
  waterTown,
  beachResort,
  waterVillas,
  cliffResort,
  mountainLodge,
  lakeLodge,
  hotSpring,
  businessHotel,
  stackedHotel,
]
