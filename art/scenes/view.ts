// A small perspective camera: x runs right, y up and z away. Callers paint from back to front.
import {
  alpha,
  barrel,
  blur,
  clip,
  cycle,
  darker,
  down,
  lerp,
  lighter,
  path,
  polygon,
  put,
  rounded,
  shadow,
  stroke,
  through,
  times,
  transform,
  type Art,
  type Point,
  type Range,
} from './svg'

export type Spot = readonly [x: number, y: number, z: number]

/**
 * Outlines are cut at this depth and `scale` never divides by less, so neither gets near a
 * division by zero at the eye.
 */
const NEAR = 8

/**
 * Finds the convex outline by walking the points from left to right and then back, keeping one
 * side of the outline on each walk.
 */
function hull(points: Point[]): Point[] {
  const sorted = [...points].sort((a, b) => a[0] - b[0] || a[1] - b[1])
  const half = (ordered: Point[]) => {
    const kept: Point[] = []
    for (const [x, y] of ordered) {
      while (kept.length > 1) {
        const [a, b] = kept.slice(-2) as [Point, Point]
        // The middle point `b` stays only if the path clearly turns there. For (0, 0), (1, 0), (2,
        // 0) the test is 0 > 0.01, so the point between is dropped, as are doubled points.
        if ((b[0] - a[0]) * (y - a[1]) > (b[1] - a[1]) * (x - a[0]) + 0.01) break
        kept.pop()
      }
      kept.push([x, y])
    }
    // The last point of each half is the first of the other, and would otherwise appear twice.
    return kept.slice(0, -1)
  }
  return [...half(sorted), ...half([...sorted].reverse())]
}

export class View {
  constructor(
    readonly eye: Spot,
    readonly yaw: number,
    readonly horizon: number,
    readonly focal = 640,
  ) {}

  /** The same camera, for drawing something in its own coordinates at a place and angle. */
  from(x: number, z: number, angle = 0, y = 0) {
    // The eye moves into the thing's coordinates instead of the thing into the world's. `yaw`
    // loses the same angle, so the picture still matches. With no angle, an eye at x 100 and a
    // thing at x 30 give a new eye at x 70.
    const [dx, dz] = [this.eye[0] - x, this.eye[2] - z]
    const [sin, cos] = [Math.sin(angle), Math.cos(angle)]
    return new View(
      [dx * cos - dz * sin, this.eye[1] - y, dx * sin + dz * cos],
      this.yaw - angle,
      this.horizon,
      this.focal,
    )
  }

  /** The art as a polished floor or still water at height 0 shows it. */
  reflect(draw: (view: View) => Art) {
    // The mirrored eye looks up from below, and the flip about the horizon turns that picture
    // over. Points at height 0 land where the normal view puts them, so a thing meets its
    // reflection at the floor. `draw` must use the view it is given.
    const below = new View([this.eye[0], -this.eye[1], this.eye[2]], this.yaw, this.horizon, this.focal)
    return transform(`translate(0 ${this.horizon * 2}) scale(1 -1)`, draw(below))
  }

  /**
   * Turns a spot into camera coordinates. The third value is the depth along the line of sight,
   * negative behind the eye.
   */
  private seen([x, y, z]: Spot): Spot {
    const [dx, dz] = [x - this.eye[0], z - this.eye[2]]
    const [sin, cos] = [Math.sin(this.yaw), Math.cos(this.yaw)]
    return [dx * cos - dz * sin, y - this.eye[1], dx * sin + dz * cos]
  }

  /**
   * Takes camera coordinates from `seen`, not world ones. With focal 640, an x of 10 at depth 320
   * lands at 450 + 20 = 470. Height is subtracted because y runs down in SVG.
   */
  private project([x, y, depth]: Spot): Point {
    return [450 + (x * this.focal) / depth, this.horizon - (y * this.focal) / depth]
  }

  /**
   * Nothing is cut here, so the spot must lie in front of the camera.
   */
  at(spot: Spot) {
    return this.project(this.seen(spot))
  }

  scale(spot: Spot) {
    return this.focal / Math.max(NEAR, this.seen(spot)[2])
  }

  /** The outline of a flat shape, cut off where it passes behind the camera. */
  outline(spots: readonly Spot[]) {
    const seen = spots.map(spot => this.seen(spot))
    // Each edge gives its start, if that is far enough away, and the point where it crosses
    // `NEAR`. From depth 4 to 12 the share is (8 - 4) / 8 = 0.5. Edges of constant depth divide by
    // zero, but Infinity and NaN both fail the test. A shape wholly behind leaves no points.
    const kept = seen.flatMap((a, i): Spot[] => {
      const b = cycle(seen, i + 1)
      const share = (NEAR - a[2]) / (b[2] - a[2])
      const crossing: Spot[] =
        share > 0 && share < 1 ? [[lerp([a[0], b[0]], share), lerp([a[1], b[1]], share), NEAR]] : []
      return a[2] >= NEAR ? [a, ...crossing] : crossing
    })
    return through(kept.map(spot => this.project(spot)))
  }

  face(spots: readonly Spot[], fill: string) {
    return path(this.outline(spots), fill)
  }

  /**
   * A stroke has one width, so the farther end, with the smaller scale, decides it.
   */
  line(a: Spot, b: Spot, colour: string, width: number) {
    return stroke(this.outline([a, b]), colour, width * Math.min(this.scale(a), this.scale(b)))
  }

  frontOutline([x0, x1]: Range, [y0, y1]: Range, z: number) {
    return this.outline([
      [x0, y0, z],
      [x1, y0, z],
      [x1, y1, z],
      [x0, y1, z],
    ])
  }

  flatOutline([x0, x1]: Range, y: number, [z0, z1]: Range) {
    return this.outline([
      [x0, y, z0],
      [x1, y, z0],
      [x1, y, z1],
      [x0, y, z1],
    ])
  }

  front(x: Range, y: Range, z: number, fill: string) {
    return path(this.frontOutline(x, y, z), fill)
  }

  flat(x: Range, y: number, z: Range, fill: string) {
    return path(this.flatOutline(x, y, z), fill)
  }

  side(x: number, [y0, y1]: Range, [z0, z1]: Range, fill: string) {
    return this.face(
      [
        [x, y0, z0],
        [x, y0, z1],
        [x, y1, z1],
        [x, y1, z0],
      ],
      fill,
    )
  }

  /**
   * Draws just the faces turned towards the eye, at most one for each axis. The ranges must run
   * from low to high, and the eye must be in the box's own coordinates, which `from` provides.
   */
  box(x: Range, y: Range, z: Range, colour: string, top = lighter(colour, 0.22)): Art {
    const [eyeX, eyeY, eyeZ] = this.eye
    const shaded = (share: number) => down(darker(colour, share), darker(colour, share + 0.1))
    return [
      eyeX < x[0] && this.side(x[0], y, z, shaded(0.14)),
      eyeX > x[1] && this.side(x[1], y, z, shaded(0.2)),
      eyeZ < z[0] && this.front(x, y, z[0], shaded(0.02)),
      eyeZ > z[1] && this.front(x, y, z[1], shaded(0.08)),
      eyeY > y[1] && this.flat(x, y[1], z, top),
      eyeY < y[0] && this.flat(x, y[0], z, darker(colour, 0.32)),
    ]
  }

  /** An upholstered box: rounded corners, and faces that melt into each other. */
  cushion(x: Range, y: Range, z: Range, colour: string, radius = 9): Art {
    const scale = this.scale([lerp(x, 0.5), y[1], lerp(z, 0.5)])
    const corners = x.flatMap(a => y.flatMap(b => z.map(c => this.at([a, b, c]))))
    const outline = rounded(hull(corners), radius * scale)
    // The blur fades the faces towards their edges, so a solid shape lies beneath them, and the
    // clip holds the blur inside the rounded outline.
    return [
      path(outline, darker(colour, 0.12)),
      clip(outline, blur(radius * scale * 0.2, this.box(x, y, z, colour, lighter(colour, 0.28)))),
    ]
  }

  disc([x, y, z]: Spot, radius: number, fill: string) {
    return this.face(ring([x, y, z], radius), fill)
  }

  /**
   * The hull around both rims gives the body's silhouette, also when `topRadius` makes it taper.
   * The top shows only to an eye above it.
   */
  drum(x: number, y: Range, z: number, radius: number, colour: string, topRadius = radius): Art {
    const rims = [...ring([x, y[0], z], radius), ...ring([x, y[1], z], topRadius)]
    return [
      polygon(hull(rims.map(spot => this.at(spot))), barrel(colour)),
      this.eye[1] > y[1] && this.disc([x, y[1], z], topRadius, lighter(colour, 0.2)),
    ]
  }

  shadow(x: Range, z: Range, strength = 0.4, y = 0) {
    return blur(6 * this.scale([x[0], y, z[1]]), this.flat(x, y, z, alpha('#1c1420', strength)))
  }

  /**
   * Art is dropped whole when its spot is too near, not cut as outlines are. The inner `put` is
   * the imported one, which takes a place on the picture.
   */
  put(spot: Spot, size: number, ...art: Art[]) {
    return this.seen(spot)[2] > NEAR && put(...this.at(spot), size * this.scale(spot), art)
  }

  /** Draws things that stand on the floor, each in its own coordinates, the farthest first. */
  arrange(...things: Thing[]): Art {
    const distance = ([x, z]: Thing) => Math.hypot(x - this.eye[0], z - this.eye[2])
    // Sorting in place touches only the rest array made for this call. The order depends on each
    // thing's floor position alone, not on its size.
    return things.sort((a, b) => distance(b) - distance(a)).map(([x, z, draw, angle]) => draw(this.from(x, z, angle)))
  }
}

export type Model = (view: View) => Art
export type Thing = readonly [x: number, z: number, draw: Model, angle?: number]

/**
 * Forty steps of 9 degrees make the full turn without repeating the first point.
 */
export const ring = ([x, y, z]: Spot, radius: number) =>
  times(40, (i): Spot => [x + radius * Math.cos((i * Math.PI) / 20), y, z + radius * Math.sin((i * Math.PI) / 20)])

/**
 * The art is only placed and scaled, so it keeps facing the viewer whatever angle the `Thing` has.
 */
export const standing =
  (size: number, art: Art): Model =>
  v =>
    v.put([0, 0, 0], size, shadow(0, 0, 24, 4, 0.3), art)

export const QUARTER = Math.PI / 2
