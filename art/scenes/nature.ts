// Skies, land, water and plants.
import {
  across,
  alpha,
  ball,
  barrel,
  cells,
  chance,
  clip,
  cycle,
  darker,
  dot,
  down,
  fade,
  glow,
  lerp,
  lighter,
  mix,
  multiply,
  oval,
  path,
  polygon,
  put,
  rect,
  ruffle,
  slant,
  stroke,
  through,
  times,
  transform,
  turn,
  WHITE,
  type Art,
  type Point,
  type Range,
} from './svg'

export interface Light {
  /**
   * From the top down to the horizon; the last colour also fills everything below the horizon.
   */
  sky: readonly string[]
  haze: string
  cloud: string
  /** Multiplied into everything that doesn't shine by itself. */
  ambient: string
  /**
   * Two colours, the first at the far edge of the water and the second at the near one; mirrored
   * reads them by index.
   */
  water: readonly string[]
  /** The share of windows with a lamp on. */
  lit: number
}

/**
 * A white ambient leaves colours unchanged when multiplied.
 */
export const DAY: Light = {
  sky: ['#3d92e0', '#84c3f0', '#e2f3fa'],
  haze: '#c9e3f2',
  cloud: WHITE,
  ambient: WHITE,
  water: ['#7cc3dc', '#1f7fa8'],
  lit: 0,
}
/**
 * With 0.04 this stays under the limit of 0.3 above which sky thins its clouds and sea switches
 * from its fixed daytime blues to the water colours of the light.
 */
export const MORNING: Light = {
  sky: ['#7db5e0', '#c9e0ea', '#ffebc9'],
  haze: '#e6e6d9',
  cloud: '#fff7ea',
  ambient: '#fff7e8',
  water: ['#b5d6cb', '#2c7f7c'],
  lit: 0.04,
}
export const SUNSET: Light = {
  sky: ['#5672b5', '#c795b5', '#ffb98a', '#ffe2a3'],
  haze: '#f0b9a0',
  cloud: '#ffd6b8',
  ambient: '#f2cdbd',
  water: ['#f0b596', '#3c5890'],
  lit: 0.5,
}
export const DUSK: Light = {
  sky: ['#24407f', '#5b73b5', '#c49cba', '#ffcaa0'],
  haze: '#9d93ba',
  cloud: '#e5b3bd',
  ambient: '#a9a8cf',
  water: ['#7780b3', '#1b2e5c'],
  lit: 0.72,
}
/**
 * The stars in sky depend on this very object (light === NIGHT), so a modified copy would get
 * none.
 */
export const NIGHT: Light = {
  sky: ['#0c1840', '#1d3672', '#5a5fa0'],
  haze: '#3b4885',
  cloud: '#48589a',
  ambient: '#6574ac',
  water: ['#27376e', '#0a1435'],
  lit: 0.62,
}

export const LEAF = '#4f9a48'
export const BLOSSOM = '#f3a3b8'
export const MAPLE = '#dd6335'
export const GINKGO = '#e6b23c'

/**
 * For places that need a colour rather than a drawing. It reads the ambient, not the field of the
 * same name, which is a share of windows.
 */
export const lit = (light: Light, colour: string) => multiply(colour, light.ambient)

export function sky(light: Light, horizon: number, seed = 1, sun?: Point): Art {
  const roll = chance(seed)
  // Nine ovals in a row, tallest and most raised in the middle, flat and unraised at the ends,
  // which gives a domed top over a fairly level base. At size 50 they spread 84 units to either
  // side, with vertical radii from 23 in the centre to 5 at the ends.
  const cloud = (x: number, y: number, size: number) =>
    times(9, i =>
      oval(
        x + (i - 4) * size * 0.42,
        y - roll(0, 0.4) * size * (1 - Math.abs(i - 4) / 4),
        size * 0.62,
        size * (0.46 - Math.abs(i - 4) * 0.09),
        down(light.cloud, light.cloud, mix(light.cloud, light.haze, 0.8)),
      ),
    )
  // Stars and clouds draw from the same roll in this order, so the stars of NIGHT also change
  // where its clouds fall. The first rectangle backs the whole picture; both reach far past the
  // 900-unit width.
  return [
    rect(-300, -100, 1500, 800, cycle(light.sky, light.sky.length - 1)),
    rect(-300, -10, 1500, horizon + 10, down(...light.sky)),
    light === NIGHT && times(70, () => dot(roll(0, 900), roll(0, horizon * 0.6), roll(0.4, 1.1), '#ffffffb0')),
    sun && [glow(...sun, 340, '#fff0c4', 0.9), dot(...sun, 22, '#fffbe9')],
    fade(
      light.lit > 0.3 ? 0.5 : 0.88,
      ruffle(
        '.018 .03',
        42,
        1.6,
        times(5, i =>
          cloud(i * 215 + roll(-30, 60), horizon * (i % 2 ? roll(0.5, 0.72) : roll(0.14, 0.42)), roll(26, 56)),
        ),
      ),
    ),
  ]
}

export function hills(base: number, height: number, colour: string, haze: string, seed: number): Art {
  const roll = chance(seed)
  // Each wave is half as long as the one before and has less than half its share. The shares add
  // up to about 0.566, so around the middle value of 0.6 the crest stays between 0.034 and 1.166
  // times the height: it does not dip below the base, but can exceed the given height by a sixth.
  const waves = times(6, i => ({ length: 130 / 2 ** i, phase: roll(0, 7), share: 0.3 / 2.1 ** i }))
  const crest = times(200, (i): Point => [
    i * 6 - 150,
    base - height * waves.reduce((sum, wave) => sum + wave.share * Math.sin((i * 6) / wave.length + wave.phase), 0.6),
  ])
  return polygon([[-150, base + 30], ...crest, [1050, base + 30]], down(colour, mix(colour, haze, 0.7)))
}

export function snowPeak(x: number, base: number, height: number, light: Light, seed: number): Art {
  const roll = chance(seed)
  // The first point gets no jitter, so the three edges meet exactly at the summit. The power of
  // 1.15 holds the edge in at first, which makes the top steeper than the foot. With height 190
  // and spread 1.35 the foot lies 256.5 units out, give or take the jag.
  const edge = (spread: number, jag: number) =>
    times(16, (i): Point => [
      x + (i / 15) ** 1.15 * height * spread + (i ? roll(-jag, jag) : 0),
      base - height * (1 - i / 15) + (i ? roll(-7, 7) : 0),
    ])
  const [left, right, spine] = [edge(-1.35, 9), edge(1.35, 9), edge(0.25, 20)]
  // The left edge is reversed in place to run from foot to summit, and the right one continues
  // down from there, forming one outline.
  const outline = through([...left.reverse(), ...right])
  const crags = times(90, () => {
    const [drop, side] = [roll(0.14, 0.9), roll(-1, 1)]
    // Crags grow longer towards the foot and lean away from the summit. Some stick out past the
    // edge, as does the shaded side drawn from the spine, and the clip below trims them.
    const [px, py, length] = [x + side * drop * height * 1.2, base - height * (1 - drop), roll(12, 60) * (0.4 + drop)]
    return polygon(
      [
        [px, py],
        [px + side * length + 9, py + length * 0.7],
        [px + side * length, py + length],
      ],
      alpha(lit(light, '#566f96'), 0.65),
    )
  })
  return clip(
    outline,
    path(outline, lit(light, '#fffdf8')),
    ruffle(
      '.06',
      12,
      0.3,
      crags,
      polygon([...spine, [x + height * 2, base], [x + height, base - height]], '#4f76b570'),
    ),
    rect(
      x - height * 2,
      base - height * 0.6,
      height * 4,
      height * 0.6 + 10,
      down(alpha(light.haze, 0), mix(light.haze, '#6f97b5', 0.5)),
    ),
  )
}

/** A limestone peak; `distance` (0–1) sinks it into the haze. */
export function karst(x: number, base: number, height: number, light: Light, distance: number): Art {
  // The base is no part of the seed: moving a peak up or down keeps its shape, while a new x or
  // height gives it another.
  const roll = chance(x + height)
  // The lean moves the summit but not the foot. A peak 200 high has a width of 84 to 112, a foot
  // of 1.5 times that on either side, and a summit up to 24 units off centre.
  const [width, lean] = [height * roll(0.42, 0.56), roll(-0.12, 0.12) * height]
  const far = (colour: string) => mix(colour, mix(light.haze, '#9cc4d2', 0.6), distance)
  const outline = `M${x - width * 1.5} ${base}C${x - width * 0.4} ${base - height * 0.2} ${x - width * 0.65 + lean} ${base - height * 0.95} ${x + lean} ${base - height}C${x + width * 0.55 + lean} ${base - height} ${x + width * 0.45} ${base - height * 0.25} ${x + width * 1.5} ${base}Z`
  return ruffle(
    '.07',
    11,
    0.4,
    clip(
      outline,
      path(outline, across(far('#6ca65c'), far('#589658'), far('#23604f'), far('#23604f'))),
      times(16, () =>
        oval(
          x + roll(-0.45, 0.3) * width,
          base - roll(0.3, 0.85) * height,
          roll(1, 5),
          roll(8, 28),
          alpha(far('#dcd9bd'), 0.55),
        ),
      ),
      times(240, i =>
        oval(
          x + roll(-1, 1) * width,
          base - roll() * height,
          roll(3, 8),
          roll(2, 4),
          alpha(far(i % 2 ? '#8cbb63' : '#17493f'), 0.4),
        ),
      ),
      rect(
        x - width * 2,
        base - height * 0.55,
        width * 4,
        height * 0.55,
        down(alpha(light.haze, 0), alpha(light.haze, 0.3 + distance * 0.7)),
      ),
    ),
  )
}

/**
 * Each oval is one and a half times as wide as its cell, so neighbours overlap into one bank: a
 * cell of 150 units gets an oval of 225.
 */
export const mist = (y: number, strength = 0.7, x: Range = [0, 900]) =>
  fade(
    strength,
    ruffle(
      '.012 .03',
      60,
      7,
      cells(x, 6).map((cell, i) =>
        oval(lerp(cell, 0.5), y + (i % 3) * 12, (cell[1] - cell[0]) * 0.75, 13 + (i % 2) * 9, WHITE),
      ),
    ),
  )

/** The shore, and the water from `line` down that mirrors it. */
export function mirrored(line: number, light: Light, ...shore: Art[]): Art {
  const roll = chance(line)
  // The shore is drawn twice, upright and flipped by y = 2 * line - y, so with the line at 340 a
  // roof at 200 is reflected at 480. The water also covers whatever the shore has below the line.
  // The last gradient grows from 0.05 to 0.55 and lets the reflection sink away towards the
  // viewer.
  return [
    shore,
    clip(
      `M0 ${line}H900V600H0Z`,
      rect(0, line, 900, 600 - line, down(...light.water)),
      fade(0.62, ruffle('.012 .2', 17, 0.9, transform(`translate(0 ${line * 2}) scale(1 -1)`, shore))),
      rect(0, line, 900, 600 - line, down(alpha(cycle(light.water, 0), 0.05), alpha(cycle(light.water, 1), 0.55))),
      times(50, () => oval(roll(0, 900), roll(line, 600), roll(8, 44), 0.6, '#ffffff2e')),
    ),
  ]
}

export function sea(horizon: number, bottom: number, light: Light): Art {
  const roll = chance(horizon)
  const colours = light.lit > 0.3 ? light.water : ['#1c7fc2', '#22aed0', '#5fd9d3', '#b5f0df']
  return [
    rect(-300, horizon, 1500, bottom - horizon, down(...colours)),
    times(170, () => {
      // The power crowds the glints towards the horizon, where they are also shorter and thinner:
      // a roll of 0.5 becomes 0.33, which for a sea from 262 to 540 means y = 355.
      const near = roll() ** 1.6
      return oval(
        roll(0, 900),
        lerp([horizon + 2, bottom], near),
        4 + near * roll(6, 40),
        0.4 + near * 0.7,
        '#ffffff55',
      )
    }),
  ]
}

export function foliage(x: number, y: number, rx: number, ry: number, colour: string, seed: number): Art {
  const roll = chance(seed)
  const deep = multiply(darker(colour, 0.25), mix(colour, WHITE, 0.6))
  // Steps of 2.4 radians with a square-root radius spread the clumps evenly over the ellipse
  // instead of bunching them in the centre. Clumps and their leaves can reach past rx and ry.
  const clumps = times(15, (i): Point => [
    Math.cos(i * 2.4) * Math.sqrt(i / 15) * roll(0.65, 1.05),
    Math.sin(i * 2.4) * Math.sqrt(i / 15) * roll(0.65, 1.05),
  ])
  const size = Math.sqrt(rx * ry)
  // Lower clumps come first so that upper ones overlap them. The leaf count depends on the size
  // before any scaling by put, so a tree drawn tiny in a grove still holds 15 * 80 leaves.
  return clumps
    .sort((a, b) => b[1] - a[1])
    .map(([u, w]) => [
      oval(x + u * rx, y + w * ry, rx * 0.23, ry * 0.21, mix(deep, colour, 0.3 - w * 0.3)),
      times(size > 30 ? 80 : 44, () => {
        const [angle, reach] = [roll(0, 6.3), Math.sqrt(roll()) * 0.36]
        const [du, dw] = [Math.cos(angle) * reach, Math.sin(angle) * reach]
        // Light falls from the upper left: leaves high or left in their clump, and clumps high or
        // left in the crown, turn brighter. Clamping to -1 and 1 keeps the shares for mix in
        // range. A leaf at dw = -0.3 in a clump at w = -0.5, both centred sideways, gets 0.51 +
        // 0.2 = 0.71 before the random part.
        const sunlight = Math.max(-1, Math.min(1, -dw * 1.7 - du * 0.8 - w * 0.4 - u * 0.25 + roll(-0.1, 0.25)))
        return oval(
          x + (u + du) * rx,
          y + (w + dw) * ry,
          size * roll(0.03, 0.06),
          size * roll(0.02, 0.036),
          sunlight > 0 ? mix(colour, '#fbf7b9', sunlight * 0.5) : mix(colour, deep, -sunlight),
        )
      }),
    ])
}

/**
 * It stands on the origin and is about 100 units tall, so the size given to put is roughly its
 * height in the picture.
 */
export const tree = (colour = LEAF, seed = 1): Art => [
  path('M-3 0Q-1-25-3-36L-16-54-1-42 1-62 3-42 15-54 3-35Q2-20 4 0Z', '#54402f'),
  foliage(0, -64, 38, 33, colour, seed),
]

export const bush = (colour = LEAF, seed = 1) => foliage(0, -40, 90, 48, colour, seed)

export const grove = (x: Range, y: number, size: number, count: number, colours: readonly string[]): Art => {
  const roll = chance(y + x[0])
  return cells(x, count).map((cell, i) =>
    put(lerp(cell, roll(0.2, 0.8)), y, size * roll(0.75, 1.15), tree(cycle(colours, i), i + y)),
  )
}

/**
 * Bushes stand at most 1.2 times the size apart but are about 1.8 times as wide, so even those
 * shrunk to 76 percent close the row. From 590 to 920 at size 34 this makes 9 bushes.
 */
export const hedge = (x: Range, y: number, size: number, colours: readonly string[] = [LEAF, '#3c8348']): Art =>
  cells(x, Math.ceil((x[1] - x[0]) / size / 1.2)).map((cell, i) =>
    put(lerp(cell, 0.5), y, size * (1 - (i % 3) * 0.12), bush(cycle(colours, i), i + y)),
  )

export function fir(colour: string, seed: number): Art {
  const roll = chance(seed)
  return [
    rect(-1.2, -20, 2.4, 20, '#47362b'),
    times(11, i => {
      // Tiers go from the lowest up, each overlapping the one below, and narrow from 21 to 3
      // before the random factor. The tip ends at -102, so put sizes a fir like a tree.
      const [y, width] = [-10 - i * 7.6, (21 - i * 1.8) * roll(0.85, 1.15)]
      return polygon(
        [[0, y - 16], ...times(11, (k): Point => [width * (k / 5 - 1), y + (k % 2 ? -3.5 : roll(0, 2.5))])],
        across(lighter(colour, 0.16), colour, darker(colour, 0.4)),
      )
    }),
  ]
}

export const forest = (x: Range, y: number, size: number, count: number, colour: string): Art => {
  const roll = chance(y + size)
  return cells(x, count).map((cell, i) =>
    put(lerp(cell, roll()), y, size * roll(0.65, 1.15), fir(darker(colour, roll(0, 0.2)), i)),
  )
}

function frond(angle: number, length: number, colour: string): Art {
  // A straight ray plus a sag that grows with the square of t: at angle 0 and length 30 the tip
  // lies at 30, 12.6.
  const spine = (t: number): Point => [
    Math.cos(angle) * length * t,
    Math.sin(angle) * length * t + length * 0.42 * t * t,
  ]
  return [
    stroke(through(times(11, i => spine(i / 10))), colour, 0.5),
    path(
      times(22, i => {
        const t = 0.1 + i / 24
        const [[x, y], [nextX, nextY]] = [spine(t), spine(t + 0.05)]
        // Leaflets are longest near the middle of the frond, 0.17 of its length, and about half
        // that at both ends. They spread 0.85 radians to either side of the local heading and
        // droop a little.
        const [heading, blade] = [Math.atan2(nextY - y, nextX - x), length * (0.05 + 0.12 * Math.sin(t * 2.9))]
        return [-0.85, 0.85]
          .map(spread =>
            through([
              [x, y],
              [x + Math.cos(heading + spread) * blade, y + Math.sin(heading + spread) * blade + blade * 0.4],
              [nextX, nextY],
            ]),
          )
          .join('')
      }).join(''),
      colour,
    ),
  ]
}

export function palm(lean = 10): Art {
  const roll = chance(lean)
  // The trunk bends from the origin to lean, -80, where the crown sits; a negative lean bends
  // left. Since 5 and 13 share no factor, (i * 5) % 13 fills each of the 13 directions once in a
  // jumbled order, so the lighter fronds painted last are spread around the crown.
  return [
    path(`M-2.2 0Q${lean * 0.1 - 1.5}-45 ${lean - 1}-80h2Q${lean * 0.1 + 1.5}-45 2.2 0Z`, across('#b0916a', '#6b533c')),
    put(
      lean,
      -80,
      100,
      times(13, i => frond(-3.75 + ((i * 5) % 13) * 0.36, roll(27, 36), mix('#1a5638', '#6fb04a', i / 12))),
      dot(-1.3, 2.5, 1.5, '#6c5a26'),
      dot(1.4, 3, 1.5, '#57471f'),
    ),
  ]
}

export function houseplant(pot = '#ece6dc'): Art {
  const roll = chance(3)
  return [
    times(11, i => {
      // Multiplying by 4 modulo 11 visits each sideways position once, from -11 to 11, while the
      // leaves step down from -76 to -46. Later, lighter leaves thus fall in front without forming
      // a slope. The pot comes last and hides the stem ends.
      const [x, y] = [(((i * 4) % 11) - 5) * 2.2, -76 + i * 3]
      const colour = mix('#1f5a3c', '#62a554', i / 11)
      return [
        stroke(`M0-20Q0 ${y + 14} ${x} ${y}`, '#3e6b3b', 0.8),
        put(
          x,
          y,
          roll(85, 115),
          turn(
            x * 5.5,
            path('M0 0C-9-5-7-19 0-25 7-19 9-5 0 0', across(lighter(colour, 0.12), darker(colour, 0.2))),
            stroke('M0 0V-22', lighter(colour, 0.35), 0.35),
          ),
        ),
      ]
    }),
    path('M-11-24H11L9-2Q0 2-9-2Z', barrel(pot)),
  ]
}

export function bouquet(colour = BLOSSOM): Art {
  const roll = chance(8)
  return [
    times(13, i => {
      // Middle blooms sit highest, and the rolled drop of up to 24 breaks the dome. Stems start at
      // -30, inside the vase, which is drawn over them.
      const [x, y] = [(i - 6) * 5.5, -92 + Math.abs(i - 6) * 4 + roll(0, 24)]
      return [
        stroke(`M0-30Q${x * 0.2} ${y + 15} ${x} ${y}`, '#55803f', 1.2),
        oval(x * 0.7, y + 14, 6, 2.6, '#5c9850'),
        times(5, k => dot(x + Math.cos(k * 1.26) * 4, y + Math.sin(k * 1.26) * 4, 3.8, lighter(colour, roll(0, 0.45)))),
        dot(x, y, 1.7, '#e9b849'),
      ]
    }),
    path('M-6-42H6Q5-33 12-22 17-8 8 0H-8Q-17-8-12-22-5-33-6-42', ball('#e4ecea')),
  ]
}

/** Willow strands that hang into the picture from its top edge. */
export function willow(x: Range, length: number): Art {
  const roll = chance(length)
  return cells(x, 17).map(([start]) => {
    // Strand lengths vary from about a third to the full length at one leaf per 8 units: a length
    // of 300 gives 13 to 38 leaves. The start of a strand also shifts the phase of its sway, so
    // neighbours don't bend in step.
    const count = Math.round((length * roll(0.35, 1)) / 8)
    return times(count, i =>
      put(
        start + Math.sin(i / 12 + start) * 9,
        i * 8 - roll(6, 16),
        100,
        turn(i % 2 ? 24 : -24, oval(0, 7, 1.9, 8, mix('#3f7f3c', '#b5d466', roll()))),
      ),
    )
  })
}

export const rock = (colour = '#8d9094'): Art => [
  path(
    'M-80 0Q-88-40-55-66L-15-92Q20-100 48-76 84-48 82 0 0 14-80 0',
    slant(lighter(colour, 0.25), colour, darker(colour, 0.5)),
  ),
  path('M-55-66-15-92Q20-100 48-76L12-54-30-48Z', alpha(lighter(colour, 0.5), 0.5)),
]

export const birds = (x: number, y: number, colour = '#41506a'): Art =>
  times(5, i => put(x + i * 24, y + ((i * 17) % 30), 100 - i * 10, stroke('M-8-2Q-3-5 0 0 3-6 8-4', colour, 1.4)))
