// Still lifes: dishes on a table and goods in a studio.
import { BRASS, INK, LINEN, painting } from './furniture'
import { outlooks } from './landscapes'
import { bouquet, houseplant, MORNING } from './nature'
import {
  across,
  ball,
  barrel,
  blur,
  chance,
  clip,
  cycle,
  darker,
  dot,
  down,
  fade,
  glow,
  grain,
  lighter,
  oval,
  path,
  put,
  radial,
  rect,
  ruffle,
  shadow,
  slant,
  stroke,
  times,
  transform,
  turn,
  WHITE,
  type Art,
  type Point,
} from './svg'
import { View, type Model } from './view'

/** How much a circle on the table is foreshortened. */
const TILT = 0.52

/**
 * A level circle seen at the table's angle: radius 100 gives an ellipse 100 by 52. Pass a negative
 * y to lift it, as for a rim.
 */
const round = (radius: number, fill: string, y = 0) => oval(0, y, radius, radius * TILT, fill)
/**
 * The side of a round vessel standing on y = 0. The bottom edge is an arc bulging towards the
 * viewer with the same tilt as round(), while the top edge is straight, so a round() at -height
 * should follow to form the rim. A foot smaller than the radius tapers it: the teacup goes from 42
 * down to 24.
 */
const wall = (radius: number, height: number, fill: string, foot = radius) =>
  path(`M${-radius} ${-height}L${-foot} 0A${foot} ${foot * TILT} 0 0 0 ${foot} 0L${radius} ${-height}Z`, fill)
/**
 * Stacked discs, largest first. The darker one 5 units lower shows as the thickness of the rim,
 * and brass stays visible only between 0.95 and 0.935 of the radius, about 2 units on a dish of
 * 145. It has no shadow, so it can also serve as a raised tier of the cake stand.
 */
const dish = (radius: number, colour = LINEN): Art => [
  round(radius, darker(colour, 0.2), 5),
  round(radius, colour),
  round(radius * 0.95, BRASS),
  round(radius * 0.935, colour),
  round(radius * 0.72, down(darker(colour, 0.1), colour), 2),
]
/**
 * A dish that rests on a surface: the shadow goes down first, shifted to the lower right.
 */
const plate = (radius: number, colour = LINEN): Art => [
  shadow(8, 12, radius * 1.14, radius * 0.62),
  dish(radius, colour),
]
/**
 * Three strands, 45 units apart, rise 152 units from y. The ruffle bends them and softens their
 * edges, then the fade applies to the group as a whole, so overlaps do not turn brighter.
 */
const steam = (x: number, y: number) =>
  fade(
    0.4,
    ruffle(
      '.02',
      40,
      6,
      [-45, 0, 45].map(side => stroke(`M${x + side} ${y}q-26-40 0-76t0-76`, WHITE, 13)),
    ),
  )
/**
 * Spreads items in a sunflower spiral: each turns 2.4 radians further, close to the golden angle,
 * and the square root keeps the density even out to the edge. With 4 items and radius 84 the
 * distances run from about 30 to 79. Sorting by y paints nearer items over farther ones. The index
 * given to draw is the place after sorting, so alternating colours follow depth, not the spiral.
 */
const scatter = (count: number, radius: number, draw: (index: number) => Art): Art =>
  times(count, (i): Point => [
    Math.cos(i * 2.4) * radius * Math.sqrt((i + 0.5) / count),
    Math.sin(i * 2.4) * radius * TILT * Math.sqrt((i + 0.5) / count),
  ])
    .sort((a, b) => a[1] - b[1])
    .map(([x, y], i) => put(x, y, 100, draw(i)))
/**
 * The noise frequency is far lower across than down, which stretches the mottling into long
 * horizontal grain. The three thin lines are the joints between boards.
 */
const tabletop = (colour: string): Art => [
  grain('.003 .12', 0.4, rect(0, 0, 900, 600, slant(lighter(colour, 0.2), darker(colour, 0.15)))),
  [110, 270, 450].map(y => rect(0, y, 900, 2, '#00000028')),
  glow(350, 150, 520, '#fff0d0', 0.3),
]
/**
 * The point given is the lower left end. The blurred shadow is drawn below the sticks, and the
 * brass is stroked over their upper ends at the same width.
 */
const chopsticks = (x: number, y: number) =>
  put(
    x,
    y,
    100,
    blur(3, stroke('M4 10 214-66M14 22 222-54', '#00000060', 6)),
    stroke('M0 0 210-76M10 12 218-64', '#3a241c', 6),
    stroke('M180-65 210-76M188-53 218-64', BRASS, 6),
  )
/**
 * The tea is a smaller disc 3 units below the rim at -38, so a band of the paler inside shows
 * around it.
 */
const teacup = (colour: string): Art => [
  shadow(6, 6, 46, 22),
  wall(42, 38, barrel(colour), 24),
  round(42, lighter(colour, 0.5), -38),
  round(35, radial('#e0a543', '#b5701f'), -35),
]
/**
 * Handle and spout come before the body, which hides where they join it. The darker disc just
 * under the lid reads as the gap around it.
 */
const teapot = (colour: string): Art => [
  shadow(10, 0, 100, 30),
  stroke('M62-88C135-110 130-20 66-34', darker(colour, 0.12), 12),
  path('M-60-30Q-104-40-122-104L-106-106Q-92-72-62-78Z', ball(colour)),
  oval(0, -54, 78, 62, ball(colour, 0.4)),
  round(42, darker(colour, 0.25), -97),
  round(39, ball(colour), -100),
  dot(0, -114, 10, ball(colour)),
  stroke('M-73-62Q0-10 73-62', BRASS, 2.5),
]

/**
 * The two hoops repeat the curve of wall() with a fixed height of 75, which is 145 times TILT
 * rounded; change them together. The rim, the dark inner edge and the liner are stacked before the
 * food, whose origin is lifted 30 units to rest inside.
 */
const steamer = (...food: Art[]): Art => [
  shadow(14, 20, 172, 96, 0.55),
  wall(145, 52, barrel('#d9ab66')),
  [-6, -26].map(y => stroke(`M-145 ${y}A145 75 0 0 0 145 ${y}`, '#9a6a30', 2)),
  round(145, '#f0d096', -52),
  round(133, down('#8a5c2a', '#c99a56'), -52),
  round(122, down('#d9c9a5', '#f7efd9'), -43),
  put(0, -30, 100, food),
]
/**
 * The pleats fan out from the knot at the top. Counting from the middle one keeps them balanced:
 * the centre pleat ends at y = -18, while the outermost end 34.5 to either side at -30, following
 * the dome.
 */
const bun = (): Art => [
  shadow(4, 4, 52, 22),
  path('M-44-14Q-46-48-8-62L0-68 8-62Q46-48 44-14 36 12 0 12T-44-14', ball('#fbf1dc', 0.2)),
  times(7, i =>
    stroke(`M0-62Q${(i - 3) * 12 + 5}-52 ${(i - 3) * 11.5} ${-18 - Math.abs(i - 3) * 4}`, '#cdb58c90', 1.8),
  ),
  dot(0, -63, 4, '#ee8a3a'),
]
/**
 * The squared term lowers the outer pleats along the curved top edge: the middle one starts at y =
 * -52 and the first at -36.7.
 */
const dumpling = (): Art => [
  shadow(4, 4, 52, 18),
  path('M-48-4Q-44-52 4-54 46-48 48-6 0 22-48-4', radial('#f7ae94', '#fbd9c6', '#f7ebdc')),
  times(7, i => stroke(`M${i * 11 - 32} ${-52 + (i - 3) ** 2 * 1.7}q-8 10-4 24`, '#d9ab94', 1.8)),
]
/**
 * Twelve dots at steps of 0.524 radians, a twelfth of a turn, make the frilled edge. The filling
 * is drawn after them and covers their inner halves, and the roe goes on last.
 */
const siuMai = (): Art => [
  shadow(4, 6, 44, 20),
  wall(35, 40, barrel('#f3c63f'), 29),
  times(6, i => stroke(`M${i * 11 - 28}-30l1 ${42 - Math.abs(i - 2.5) * 3}`, '#c9941f', 1.6)),
  times(12, i => dot(Math.cos(i * 0.524) * 31, Math.sin(i * 0.524) * 16 - 40, 7, '#f9d95f')),
  round(29, ball('#e6a888'), -43),
  put(
    0,
    -48,
    100,
    scatter(12, 12, () => dot(0, 0, 3.2, ball('#f2621f'))),
  ),
]
/**
 * Crust and custard share one height, so the difference in radius, 42 against 33, is the visible
 * rim of pastry.
 */
const tart = (): Art => [
  shadow(4, 6, 46, 22),
  wall(42, 18, barrel('#d99a4a'), 30),
  round(42, '#f0c078', -18),
  round(33, radial('#d9821f', '#ffc933', '#ffdb5c'), -18),
  oval(-10, -24, 10, 3, '#ffffff80'),
]

/**
 * Dishes are placed roughly from the back of the table to the front, since later ones overlap
 * earlier ones; the steam goes last, over everything. The third number of put() is a percentage,
 * so 118 enlarges the front steamer.
 */
const dimSum = (): Art => [
  tabletop('#7c4f32'),
  put(120, 190, 105, teapot('#8fbfae')),
  put(790, 130, 100, teacup('#8fbfae')),
  put(340, 240, 95, steamer(scatter(4, 84, dumpling))),
  put(630, 270, 95, steamer(scatter(5, 86, siuMai))),
  put(140, 440, 100, plate(120), scatter(3, 72, tart)),
  put(450, 475, 118, steamer(scatter(5, 88, bun))),
  put(760, 440, 100, plate(56), round(38, radial('#7c2c14', '#3f170d'))),
  chopsticks(660, 570),
  steam(450, 350),
]

/**
 * The ingredients are declared inside the function because building them registers paints and some
 * of them draw random numbers.
 */
function hotPot(): Art {
  // A new generator with a fixed seed on each call, so the picture comes out the same every time.
  // Chillies and oil drops take numbers from one sequence; adding or moving a call to roll changes
  // everything rolled after it.
  const roll = chance(6)
  const chilli = () =>
    turn(
      roll(0, 360),
      path('M-18 0Q0-10 20 3 0 5-18 0', down('#ee3f28', '#8f120f')),
      stroke('M-18 0l-5 2', '#4f7a2c', 2),
    )
  const mushroom = () => [oval(0, 0, 22, 15, ball('#74462a')), stroke('M-9-6 9 4M9-6-9 4', '#f3e2c4', 3)]
  const beef = () =>
    turn(
      -18,
      rect(-40, -22, 80, 30, down('#f08a8a', '#c43a45'), 14),
      stroke('M-26-20q8 12 0 26M-8-20q10 12 2 26M10-20q6 14 0 26', '#fde3dc', 3),
      oval(32, -7, 8, 14, radial('#7c1c26', '#f7c3bd')),
    )
  // Nine leaves turn from -70 to 66 degrees in steps of 17, fanning across the plate from back to
  // front.
  const leaf = (i: number) =>
    turn(
      i * 17 - 70,
      path('M0 24C-36 0-30-50 0-54 30-50 36 0 0 24', down('#2f8a3a', '#a9d96c')),
      stroke('M0 24V-42M0-4-14-24M0-10 14-30', '#e6f5c4', 2.2),
    )
  // The darker oval 3 units below gives the slice its thickness. Seven holes at steps of 0.9
  // radians go almost exactly once around.
  const lotus = () => [
    oval(0, 0, 30, 19, '#d9c3a0'),
    oval(0, -3, 30, 19, '#fbf0dc'),
    times(7, i => oval(Math.cos(i * 0.9) * 17, Math.sin(i * 0.9) * 10 - 3, 5, 3.5, '#bfa37c')),
  ]
  // The S-shaped partition is used twice: closed off to the left it bounds the red broth, and
  // stroked on its own it draws the divider. Keeping one string makes the two match.
  const divide = 'M0-112C-90-50 90 50 0 112'
  // Handles precede the pot wall so that it overlaps them. The broth sits at -78, 6 units below
  // the rim at -84, and is clipped to an ellipse; that clip cuts the squared-off red half to the
  // pot's shape and trims food at the edge. The divider is stroked after the food to cover the
  // seam between the broths.
  return [
    tabletop('#5c3828'),
    put(130, 140, 100, plate(125), scatter(9, 66, leaf)),
    put(780, 130, 100, plate(120), scatter(8, 76, lotus)),
    put(
      450,
      370,
      100,
      shadow(14, 24, 280, 150, 0.7),
      [-1, 1].map(side => stroke(`M${side * 215}-104q${side * 80} 20 0 56`, BRASS, 11)),
      wall(232, 84, barrel('#c9823f'), 205),
      round(232, across('#f7cf8f', '#c9823f', '#f0bd78'), -84),
      round(217, '#7c4620', -84),
      put(
        0,
        -78,
        100,
        clip(
          'M-210 0A210 106 0 1 0 210 0 210 106 0 1 0-210 0',
          round(215, radial('#fdf3d9', '#ecd29c')),
          path(`${divide}H-220V-112Z`, radial('#f2701f', '#d1301a', '#9c1812')),
          scatter(70, 205, () => oval(0, 0, roll(3, 9), roll(2, 4), '#ffd47a70')),
          put(
            -112,
            4,
            100,
            scatter(24, 88, chilli),
            scatter(30, 96, i => dot(6, 6, 2.8, i % 2 ? '#4f1c12' : '#7fbf45')),
          ),
          put(
            112,
            -6,
            100,
            scatter(9, 84, i =>
              cycle<Art>(
                [mushroom(), rect(-17, -14, 34, 24, ball('#fffbee', 0.15), 4), oval(0, 0, 19, 12, ball('#ee5533'))],
                i,
              ),
            ),
            scatter(12, 88, () => oval(12, 12, 4, 2.5, '#5fae3f')),
          ),
          stroke(divide, '#e6ab62', 8),
        ),
      ),
    ),
    put(140, 500, 110, plate(125, '#30343c'), scatter(9, 76, beef)),
    put(770, 490, 105, plate(115), scatter(9, 72, mushroom)),
    put(400, 570, 100, teacup('#b5412f')),
    chopsticks(470, 600),
    steam(400, 230),
    steam(540, 220),
  ]
}

function afternoonTea(): Art {
  // Four colours are shared out by index, so on the tier of six the fifth and sixth repeat the
  // first two. The filling is drawn before the top shell, which overlaps it.
  const macaron = (i: number) => {
    const colour = cycle(['#f3a0b5', '#b5d98f', '#f9d977', '#c3a9e6'], i)
    return [
      shadow(2, 4, 34, 12, 0.3),
      rect(-27, -12, 54, 16, ball(colour, 0.2), 8),
      rect(-25, -16, 50, 7, '#fff8ea', 3),
      oval(0, -22, 28, 12, ball(colour, 0.2)),
    ]
  }
  // A finished piece of art, not a function, since all berries look alike; the same markup can be
  // placed many times.
  const berry = [
    path('M-12-14Q0-24 12-14 12 0 0 4-12 0-12-14', ball('#e6353f')),
    path('M-8-18 0-26 8-18 0-15Z', '#4f9a48'),
  ]
  // Layers are 10 tall but rise by 9, so each overlaps the one below and leaves no gap. The fifth
  // starts at -36 and ends at -46, which is where the icing and berry are placed. Odd layers are
  // cream; even ones take the flavour chosen by the cake's index.
  const cake = (i: number) => [
    shadow(4, 6, 44, 20, 0.3),
    times(5, layer =>
      put(0, -layer * 9, 100, wall(33, 10, barrel(layer % 2 ? '#fff8ea' : i % 2 ? '#7c4a30' : '#f0c078'))),
    ),
    round(33, i % 2 ? '#54301f' : '#fffaf0', -46),
    put(0, -46, 100, berry),
  ]
  // The stand is built upwards: a tier and its food, then the pole in front of them, then the next
  // dish, which hides the top of that pole. Painting the poles last would run them through the
  // dishes above.
  return [
    blur(9, outlooks.garden(MORNING)),
    rect(0, 0, 900, 600, '#fffaf040'),
    oval(450, 600, 720, 290, down('#fffdf8', '#ebe0d3')),
    put(770, 370, 270, bouquet()),
    put(160, 430, 115, teapot('#f3f0ea')),
    put(
      450,
      470,
      100,
      plate(185),
      scatter(6, 128, i => (i % 2 ? tart() : [tart(), put(0, -16, 100, berry)])),
    ),
    rect(446, 300, 8, 140, barrel(BRASS)),
    put(450, 300, 100, dish(145), scatter(4, 104, cake)),
    rect(446, 150, 8, 120, barrel(BRASS)),
    put(450, 155, 100, dish(108), scatter(6, 76, macaron)),
    stroke('M450 140V78a20 20 0 1 1 .1 0', BRASS, 6),
    put(745, 520, 115, plate(76), stroke('M38-32q36 0-6 26', '#bfe0d6', 6), teacup('#bfe0d6')),
    put(170, 550, 100, plate(84), scatter(2, 46, macaron)),
  ]
}

export const foods = [dimSum, hotPot, afternoonTea]

/**
 * A 600-unit square backdrop. The lighter third colour sets a bright band behind the goods, and
 * the blurred slanting shapes suggest window light.
 */
const studio = (colour: string): Art => [
  rect(0, 0, 600, 600, down(darker(colour, 0.06), colour, lighter(colour, 0.5), colour)),
  glow(260, 240, 380, WHITE, 0.6),
  blur(
    14,
    times(3, i => path(`M${330 + i * 110} 0h70L${200 + i * 110} 330h-70Z`, '#ffffff40')),
  ),
]

// The camera centres on x = 450, the studio's square on 300.
const studioBox = (draw: Model, eyeHeight = 70) =>
  transform('translate(-150)', draw(new View([60, eyeHeight, -150], -0.38, 400 - eyeHeight * 6.2, 1000)))

/**
 * The box stands in perspective while the caddies and cup are flat sprites placed in front by
 * hand. The label and brass line use depth 4, the front face of the box, so they must move with
 * it. The second caddy is 22 units lower, which brings it nearer.
 */
const teaGift = (): Art => [
  studio('#dcebdd'),
  studioBox(
    v => [
      v.shadow([-36, 38], [-2, 22]),
      v.box([-34, 32], [0, 50], [4, 20], '#1f6a50'),
      painting(v.from(0, 4), [-28, 26], [14, 45], '#1f6a50'),
      v.front([-34, 32], [6, 7], 4, BRASS),
    ],
    58,
  ),
  (
    [
      [170, '#2c8562'],
      [305, '#e9dcc0'],
    ] as const
  ).map(([x, colour], i) =>
    put(
      x,
      480 + i * 22,
      100,
      shadow(14, 6, 80, 36),
      wall(58, 135, barrel(colour)),
      put(0, -104, 100, wall(60, 32, barrel(BRASS)), round(60, slant('#f7e0a5', BRASS), -32)),
      dot(0, -28, 29, BRASS),
      dot(0, -28, 27, darker(colour, 0.05)),
      path('M-13-14Q-16-42 14-44 16-16-13-14', BRASS),
    ),
  ),
  put(460, 490, 100, teacup('#f3f0ea')),
  put(
    450,
    550,
    100,
    plate(62),
    scatter(46, 40, i => turn(i * 53, oval(0, 0, 11, 2.6, i % 2 ? '#3f7a35' : '#6c9c45'))),
  ),
]

function pillows(): Art {
  // Fill, shadow, clip and piping all follow this one outline, so editing it reshapes the whole
  // pillow.
  const outline = 'M-215-95Q-110-100 0-112T215-95Q200-40 222 10T220 90Q110 88 0 104T-220 90Q-206 40-222-10T-215-95'
  // Quilting lines lean 170 units both ways and cross into diamonds; they start well outside the
  // pillow and rely on the clip to end at its edge. The wide blurred stroke is clipped too, so it
  // shades only inwards and makes the pillow look plump.
  const one = (colour: string) => [
    blur(12, transform('translate(8 22)', path(outline, '#2c3c5c50'))),
    path(outline, ball(colour, 0.24)),
    clip(
      outline,
      blur(
        2,
        times(13, i =>
          [1, -1].map(way => stroke(`M${i * 60 - 360}-120q${way * 40} 120 ${way * 170} 240`, '#7f8ca526', 3)),
        ),
      ),
      blur(16, stroke(outline, '#66759650', 30)),
    ),
    stroke(outline, '#8fb0d1', 3.5),
  ]
  // The lower pillow is flattened to 0.7 of its height and painted first, so the tilted white one
  // appears to rest on it.
  return [
    studio('#d6e4f2'),
    shadow(300, 480, 280, 44),
    transform('translate(300 410) scale(1.05 .7)', one('#dfe8f3')),
    transform('translate(300 275) rotate(-6) scale(1 1.05)', one(WHITE)),
  ]
}

/**
 * Three overlapping slabs, each further left than the last, give the case its depth: the side, a
 * dark seam, then the front. The handle and wheels come first so that the body covers where they
 * attach.
 */
const suitcase = (): Art => [
  studio('#f5e8d9'),
  shadow(310, 546, 180, 22),
  [258, 330].map(x => rect(x, 62, 9, 120, barrel('#c9cfd6'))),
  rect(248, 48, 101, 20, ball(INK), 9),
  [215, 345, 400].map(x => [rect(x - 9, 500, 18, 22, INK), dot(x, 528, 18, INK), dot(x, 528, 8, ball('#c9cfd6'))]),
  rect(230, 170, 200, 334, across('#1f7a6c', '#1f7a6c', '#17564f'), 34),
  rect(200, 167, 203, 340, INK, 34),
  rect(172, 165, 222, 344, slant('#6fd1b8', '#2fa58e', '#21857a'), 34),
  times(7, i => rect(199 + i * 26, 195, 12, 284, across('#13635a90', '#2fa58e00', '#ffffff80'), 6)),
  rect(412, 290, 11, 86, INK, 5),
  rect(265, 154, 66, 12, INK, 5),
  stroke('M184 260V204Q184 178 210 176', '#ffffff80', 4),
  stroke('M418 296l24 26', '#8a5a32', 3),
  put(444, 320, 100, turn(-12, rect(-16, 0, 34, 54, ball('#d1904f'), 6), rect(-9, 16, 20, 28, '#fdf3e0', 2))),
  put(92, 520, 230, houseplant()),
]

/**
 * Both the whole cakes and the box are built from pieces below, with the depth of every round part
 * tied to TILT.
 */
function mooncakes(): Art {
  // Steps of 0.449 radians place 14 petals around one turn. Sorting by sine draws the far side
  // first, so the near petals overlap it. The drawing is left to the caller because the sides and
  // the top share the same positions.
  const petals = (radius: number, size: number, draw: (x: number, y: number, size: number) => Art) =>
    times(14, i => i)
      .sort((a, b) => Math.sin(a * 0.449) - Math.sin(b * 0.449))
      .map(i => draw(Math.cos(i * 0.449) * radius, Math.sin(i * 0.449) * radius * TILT, size))
  // Drawn as a flat pattern and then squashed by TILT, so its circles lie on the top of the cake.
  // The cake uses it twice, a dark copy offset by 1 and 3 under a light one, which makes the
  // pattern look raised.
  const relief = (colour: string) =>
    transform(
      `scale(1 ${TILT})`,
      times(8, i => turn(i * 45, stroke('M0-12Q-20-34 0-50 20-34 0-12', colour, 4.5))),
      stroke('M-58 0a58 58 0 1 0 116 0 58 58 0 1 0-116 0', colour, 4),
      dot(0, 0, 7, colour),
    )
  // The petals form the fluted side first, then again as ovals 42 units up for the edge of the
  // top. Both rings use radius 64 and size 16, so the flutes line up.
  const cake = [
    shadow(8, 12, 98, 50),
    petals(64, 16, (x, y, size) => rect(x - size, y - 46, size * 2, 54, barrel('#dc9c48'), 10)),
    put(
      0,
      -42,
      100,
      petals(64, 16, (x, y, size) => oval(x, y, size, size * 0.6, '#c97a2c')),
      round(68, radial('#b5601f', '#c97a2c')),
      put(1, 3, 100, relief('#7c3a12')),
      relief('#f3b95f'),
    ),
  ]
  // A cut cake seen face on: the crust surrounds a filling inset by 6 units, and the yolk is
  // centred in it.
  const half = [
    shadow(6, 4, 80, 22),
    path('M-68-52A68 36 0 0 1 68-52Z', '#bf6e26'),
    rect(-68, -54, 136, 58, '#d99443', 9),
    rect(-62, -48, 124, 46, ball('#9c5c2c'), 8),
    oval(0, -25, 25, 20, ball('#ffa51f', 0.15)),
  ]
  // The outline of the box front comes back open, so Z closes it before stroking. The emblem is
  // positioned by a point in the scene and therefore follows the camera, unlike the plates and
  // cakes, which are placed directly on the canvas.
  return [
    studio('#f7dfc6'),
    studioBox(
      v => [
        v.shadow([-34, 36], [8, 32]),
        v.box([-34, 28], [0, 48], [14, 28], '#b52f2c'),
        stroke(`${v.frontOutline([-31, 25], [3, 45], 14)}Z`, BRASS, 2),
        v.put(
          [-3, 29, 14],
          100,
          dot(0, 0, 12, ball('#f9d47a', 0.1)),
          stroke('M-20-6h12q3 2 0 4h-7M4 6h14q3 2 0 4h-9', '#fdeccb', 0.8),
        ),
      ],
      58,
    ),
    put(300, 465, 100, plate(235)),
    put(220, 440, 105, cake),
    put(385, 445, 105, cake),
    put(295, 540, 110, half),
    put(535, 395, 85, teacup('#f3f0ea')),
  ]
}

/**
 * Listed uncalled, because building the art fills the shared table of paints that picture() writes
 * out and empties.
 */
export const goods = [teaGift, pillows, suitcase, mooncakes]
