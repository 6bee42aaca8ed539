/*
 * Keeps short-lived particles and flashes of light, moves them, and draws the particles as
 * squares. The effect methods only add records with a place, a speed, a colour and a life. In each
 * step update ages and moves them and drops those that are over; draw then builds one vertex list
 * from the rest and sends it in two blends, plain first and additive after. Flashes age in the
 * same update, but draw leaves them alone: they wait in lights for whoever lights the scene.
 */
import type { Triple3 } from '../rules/records.ts';
import { vec } from './m4.ts';
import type { Renderer } from './renderer.ts';

interface Particle {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  g: number;
  drag?: number;
  /**
   * In the same unit as dt; update removes the particle once t reaches it.
   */
  life: number;
  t: number;
  size: number;
  /**
   * Change of size over the whole life, not per second: size 0.12 with grow 0.5 ends near 0.62.
   */
  grow: number;
  /** 0 puff, 1 spark, 2 line, 4 droplet. */
  kind: 0 | 1 | 2 | 4;
  add?: boolean;
  col: Triple3;
  a: number;
  /**
   * For lines, the full way from the start at x, y, z to the end.
   */
  dir?: Triple3;
}
interface Flash {
  x: number;
  y: number;
  z: number;
  r: number;
  col: Triple3;
  life: number;
  t: number;
}
type Ground = (x: number, z: number) => number;
/**
 * With four corners each, 900 particles need 3600 vertices, well within the 16-bit indices that
 * draw uses.
 */
const most = 900;
const rnd = (lo: number, hi: number) => lo + Math.random() * (hi - lo);

/** Smoke, sparks, arcs, blood, and the lights that last a moment. */
export class FX {
  private parts: Particle[] = [];
  lights: Flash[] = [];
  /**
   * Made at the first draw and then kept, so one FX has to stay with one GL context.
   */
  private buffers: { vao: WebGLVertexArrayObject; data: WebGLBuffer; index: WebGLBuffer } | undefined;

  clear(): void {
    this.parts = [];
  }
  add(part: Partial<Particle> & Pick<Particle, 'x' | 'y' | 'z' | 'life' | 'kind' | 'col'>): void {
    this.parts.push({ vx: 0, vy: 0, vz: 0, g: 0, t: 0, size: 0, grow: 0, a: 1, ...part });
    // New ones go to the end, so past the limit the oldest are dropped first.
    if (this.parts.length > most) this.parts.splice(0, this.parts.length - most);
  }
  light(x: number, y: number, z: number, r: number, col: Triple3, life: number): void {
    this.lights.push({ x, y, z, r, col, life, t: 0 });
  }
  muzzle([x, y, z]: Triple3, [dx, dy, dz]: Triple3, isBig = false, isSmall = false): void {
    // Gives 0.4 for a big flash, 0.26 for a common one and 0.26 × 0.4 = 0.104 for a small one.
    const s = (isBig ? 0.4 : 0.26) * (isSmall ? 0.4 : 1);
    this.add({ x, y, z, kind: 1, add: true, life: 0.06, size: s, col: [1, 0.75, 0.35] });
    this.add({
      x: x + dx * 0.15,
      y: y + dy * 0.15,
      z: z + dz * 0.15,
      kind: 1,
      add: true,
      life: 0.05,
      size: 0.7 * s,
      col: [1, 0.9, 0.6],
      a: 0.9,
    });
    for (let n = 0; n < 2; n++)
      this.add({
        x,
        y,
        z,
        vx: 0.8 * dx + rnd(-0.15, 0.15),
        vy: 0.4 + rnd(0, 0.3),
        vz: 0.8 * dz + rnd(-0.15, 0.15),
        life: 0.9,
        size: 0.12,
        grow: 0.5,
        kind: 0,
        col: [0.55, 0.55, 0.52],
        a: 0.35,
      });
    this.light(x, y, z, 7, [1.6, 1.1, 0.5], 0.06);
  }
  arc(a: Triple3, b: Triple3): void {
    let from = a;
    for (let n = 1; n <= 8; n++) {
      // Inner joints are pushed off the straight way by up to 0.25 on each axis. Each line starts
      // where the last one ended, and the eighth ends exactly on b.
      const straight = vec.lerp(a, b, n / 8);
      const to: Triple3 =
        n === 8 ? b : [straight[0] + rnd(-0.25, 0.25), straight[1] + rnd(-0.25, 0.25), straight[2] + rnd(-0.25, 0.25)];
      this.add({
        x: from[0],
        y: from[1],
        z: from[2],
        dir: vec.sub(to, from),
        kind: 2,
        add: true,
        life: 0.12,
        size: 0.05,
        col: [0.6, 0.8, 1.6],
      });
      from = to;
    }
    this.light(...b, 6, [0.8, 1, 2], 0.12);
  }
  impact([x, y, z]: Triple3, [nx, ny, nz]: Triple3, surf = 'concrete'): void {
    const col: Triple3 = surf === 'dirt' ? [0.45, 0.38, 0.28] : surf === 'wood' ? [0.5, 0.38, 0.25] : [0.6, 0.6, 0.58];
    // The dust leaves along the normal with some scatter; on y the scatter is only upward.
    for (let n = 0; n < 5; n++)
      this.add({
        x,
        y,
        z,
        vx: (nx + rnd(-0.5, 0.5)) * 2,
        vy: (ny + rnd(0, 1)) * 2,
        vz: (nz + rnd(-0.5, 0.5)) * 2,
        g: 6,
        life: 0.6,
        size: 0.08,
        grow: 0.4,
        kind: 0,
        col,
        a: 0.6,
      });
    if (surf === 'dirt') return;
    for (let n = 0; n < 3; n++)
      this.add({
        x,
        y,
        z,
        vx: (nx + rnd(-0.5, 0.5)) * 5,
        vy: (ny + rnd(0, 1)) * 4,
        vz: (nz + rnd(-0.5, 0.5)) * 5,
        g: 9,
        life: 0.25,
        size: 0.03,
        kind: 1,
        add: true,
        col: [1, 0.8, 0.4],
      });
  }
  blood([x, y, z]: Triple3, dir?: readonly number[], amount = 1, col: Triple3 = [0.45, 0.02, 0.02]): void {
    // A fraction rounds up: an amount of 1.1 gives 6.6 and so seven drops.
    for (let n = 0; n < 6 * amount; n++)
      this.add({
        x,
        y,
        z,
        vx: 1.5 * (dir?.[0] ?? 0) + rnd(-1, 1),
        vy: rnd(0, 2),
        vz: 1.5 * (dir?.[2] ?? 0) + rnd(-1, 1),
        g: 8,
        life: 0.5,
        size: 0.06 + rnd(0, 0.06),
        grow: 0.2,
        kind: 4,
        col,
        a: 0.9,
      });
  }
  blast([x, y, z]: Triple3, r: number, isFire: boolean): void {
    // Each round adds a puff and a spark that share direction and speed, 52 particles in all; only
    // the puffs are slowed by drag.
    for (let n = 0; n < 26; n++) {
      const way = vec.norm([rnd(-1, 1), rnd(-0.1, 1.2), rnd(-1, 1)]);
      const v = rnd(1, isFire ? 4 : 7);
      this.add({
        x,
        y,
        z,
        vx: way[0] * v,
        vy: way[1] * v,
        vz: way[2] * v,
        drag: 1.6,
        life: rnd(0.8, 2),
        size: 0.5,
        grow: r * 0.34,
        kind: 0,
        col: isFire ? [0.3, 0.26, 0.22] : [0.5, 0.45, 0.38],
        a: 0.7,
      });
      this.add({
        x,
        y,
        z,
        vx: way[0] * v * 0.8,
        vy: way[1] * v * 0.8 + 0.5,
        vz: way[2] * v * 0.8,
        life: isFire ? rnd(0.5, 1.6) : 0.3,
        size: 0.5,
        grow: r * 0.2,
        kind: 1,
        add: true,
        col: [1.5, 0.7, 0.2],
      });
    }
    this.light(x, y + 0.6, z, r * 3, [3, 1.7, 0.7], 0.3);
  }
  /** Drops around the eye, and what they leave on the ground. */
  rain({ x, y, z }: { x: number; y: number; z: number }, much: number, wind: number, dt: number, ground: Ground): void {
    // Parts of a drop are carried over to the next call. With dt 0.016 and much 0.5 this adds 5.6:
    // five drops are spent and 0.6 waits. The cap on dt keeps a long pause from letting a flood
    // loose.
    this.drops += Math.min(0.1, dt) * much * 700;
    for (; this.drops >= 1; this.drops--) {
      // Between 0.8 and 13.8 from the eye; the exponent brings more of them close.
      const away = 0.8 + 13 * Math.random() ** 1.4;
      const a = Math.random() * 6.283;
      const at: Triple3 = [x + Math.cos(a) * away, y + rnd(-1, 5), z + Math.sin(a) * away];
      const floor = ground(at[0], at[2]);
      // A place too near the ground or under it gives no drop but still counts as spent, since
      // continue runs the loop's step.
      if (at[1] < floor + 0.4) continue;
      const slant = wind * 3;
      // Its life is the time to fall to the floor at speed 15, at most 0.35, so the start of the
      // streak does not pass the floor.
      this.add({
        x: at[0],
        y: at[1],
        z: at[2],
        vx: slant,
        vy: -15,
        dir: [slant * 0.035, -0.55, 0],
        kind: 2,
        life: Math.min(0.35, (at[1] - floor) / 15),
        size: 0.012,
        col: [0.62, 0.66, 0.72],
        a: 0.34,
      });
      if (away < 8)
        this.add({
          x: at[0],
          y: floor + 0.03,
          z: at[2],
          vy: 0.7,
          g: 7,
          kind: 4,
          life: 0.16,
          size: 0.03,
          grow: 0.05,
          col: [0.6, 0.64, 0.7],
          a: 0.4,
        });
    }
  }
  private drops = 0;
  flame(x: number, y: number, z: number): void {
    this.add({
      x: x + rnd(-0.2, 0.2),
      y: y + rnd(0.3, 1.3),
      z: z + rnd(-0.2, 0.2),
      vy: rnd(0.8, 1.8),
      life: 0.45,
      size: 0.22,
      grow: -0.1,
      kind: 1,
      add: true,
      col: [1.5, 0.6, 0.15],
      a: 0.8,
    });
  }

  update(dt: number): void {
    for (const part of this.parts) {
      part.t += dt;
      part.vy -= part.g * dt;
      if (part.drag) {
        // The floor of 0 keeps a long step from turning the speed round, which with drag 1.6 would
        // begin past a dt of 0.625.
        const k = Math.max(0, 1 - part.drag * dt);
        part.vx *= k;
        part.vy *= k;
        part.vz *= k;
      }
      part.x += part.vx * dt;
      part.y += part.vy * dt;
      part.z += part.vz * dt;
    }
    // Keeps t below life, as draw relies on it: beyond that 1 − age is negative and its power of
    // 0.7 is NaN.
    this.parts = this.parts.filter(({ t, life }) => t < life);
    for (const light of this.lights) light.t += dt;
    this.lights = this.lights.filter(({ t, life }) => t < life);
  }

  /** Squares that face the eye; lines are stretched along their way. */
  draw(r: Renderer): void {
    const { gl } = r;
    const { parts } = this;
    if (parts.length === 0) return;
    if (!this.buffers) this.buffers = this.setUp(gl);
    const { vao, data, index } = this.buffers;
    // The first two rows of the view matrix, stored by columns, are the eye's right and up in the
    // world.
    const right: Triple3 = [r.view[0]!, r.view[4]!, r.view[8]!];
    const up: Triple3 = [r.view[1]!, r.view[5]!, r.view[9]!];
    const far = (one: Particle) => (one.x - r.eye[0]) ** 2 + (one.y - r.eye[1]) ** 2 + (one.z - r.eye[2]) ** 2;
    // Plain blending depends on order, so those go from far to near; added light does not, so the
    // others stay unsorted. The groups must not mix, because the two draw calls split at the first
    // additive one.
    const order = [
      ...parts.filter(({ add }) => !add).sort((a, b) => far(b) - far(a)),
      ...parts.filter(({ add }) => add),
    ];
    const numbers = new Float32Array(order.length * 40);
    const list = new Uint16Array(order.length * 6);
    for (const [n, one] of order.entries()) {
      const age = one.t / one.life;
      const half = Math.max(0.005, one.size + one.grow * age) / 2;
      let [u, v]: Triple3[] = [vec.mul(right, half), vec.mul(up, half)];
      let at: Triple3 = [one.x, one.y, one.z];
      // The middle moves half of dir along, so the line begins at x, y, z. Its width lies across
      // both the line and the view, which turns the flat side to the eye.
      if (one.dir) {
        u = vec.mul(one.dir, 0.5);
        v = vec.mul(vec.norm(vec.cross(one.dir, vec.sub(at, r.eye))), half);
        at = vec.add(at, u);
      }
      for (const [k, [su, sv]] of (
        [
          [-1, -1],
          [1, -1],
          [1, 1],
          [-1, 1],
        ] as const
      ).entries()) {
        const place = vec.add(at, vec.add(vec.mul(u!, su), vec.mul(v!, sv)));
        // Ten floats for each corner, in the order that setUp describes to GL; alpha fades to 0
        // with age.
        numbers.set(
          [...place, su * 0.5 + 0.5, sv * 0.5 + 0.5, ...one.col, one.a * (1 - age) ** 0.7, one.kind],
          (n * 4 + k) * 10,
        );
      }
      list.set(
        [0, 1, 2, 0, 2, 3].map((k) => n * 4 + k),
        n * 6,
      );
    }
    const program = r.prog.sprite!.use();
    r.setEnvUniforms(program);
    gl.uniformMatrix4fv(program.u.uVP!, false, r.vp);
    gl.bindVertexArray(vao);
    gl.bindBuffer(gl.ARRAY_BUFFER, data);
    gl.bufferData(gl.ARRAY_BUFFER, numbers, gl.STREAM_DRAW);
    // The bound vertex array takes up this index buffer here, since setUp does not bind it.
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, index);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, list, gl.STREAM_DRAW);
    gl.enable(gl.BLEND);
    // Without writing depth, one sprite cannot hide another that is drawn after it.
    gl.depthMask(false);
    gl.disable(gl.CULL_FACE);
    const plain = order.findIndex(({ add }) => add);
    const first = plain < 0 ? order.length : plain;
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    if (first > 0) gl.drawElements(gl.TRIANGLES, first * 6, gl.UNSIGNED_SHORT, 0);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE);
    // Six indices of two bytes make 12 bytes for each particle, hence the offset.
    if (first < order.length) gl.drawElements(gl.TRIANGLES, (order.length - first) * 6, gl.UNSIGNED_SHORT, first * 12);
    gl.disable(gl.BLEND);
    gl.depthMask(true);
    gl.enable(gl.CULL_FACE);
    gl.bindVertexArray(null);
  }
  private setUp(gl: WebGL2RenderingContext) {
    const [vao, data, index] = [gl.createVertexArray(), gl.createBuffer(), gl.createBuffer()];
    gl.bindVertexArray(vao);
    gl.bindBuffer(gl.ARRAY_BUFFER, data);
    // Byte offsets within a corner of 40 bytes: place at 0, square coordinates at 12, colour with
    // alpha at 20, kind at 36.
    for (const [place, size, at] of [
      [0, 3, 0],
      [1, 2, 12],
      [3, 4, 20],
      [4, 1, 36],
    ] as const) {
      gl.enableVertexAttribArray(place);
      gl.vertexAttribPointer(place, size, gl.FLOAT, false, 40, at);
    }
    gl.bindVertexArray(null);
    return { vao, data, index };
  }
}
