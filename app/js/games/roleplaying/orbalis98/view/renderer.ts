import { isSlowMachine } from '#lib/gpu/renderer.ts';
import { ITEMS } from '../data/items.ts';
import type { Game } from '../rules/game.ts';
import { los } from '../rules/ground.ts';
import type { Creature, Door, Thing } from '../rules/types.ts';
import { dist } from '../rules/ways.ts';
import { drawBeast, drawHuman, drawLarge, drawMachine, limbAngles } from './figures.ts';
import { buildGround, isAcross, type LightMap, lightOf } from './ground.ts';
import { invert, lookFrom, multiply, perspective } from './matrices.ts';
import { type Colour, MatrixStack, MeshBuilder, type Rgb, rgb, shade, sphere, vertexNumbers } from './mesh.ts';

const vertexSource = `#version 300 es
layout(location=0) in vec3 aPos; layout(location=1) in vec3 aNor; layout(location=2) in vec3 aCol; layout(location=3) in float aEmit;
uniform mat4 uView, uModel; uniform vec4 uTint; uniform float uEmit; uniform vec3 uLight, uEye; uniform float uWall; uniform vec4 uCut;
out vec3 vCol; out float vFog, vHigh, vDepth, vWall, vBefore, vBeside;
void main() {
  vec4 place = uModel * vec4(aPos, 1.0);
  vec3 n = normalize(mat3(uModel) * aNor);
  float sun = max(dot(n, vec3(0.36, 0.8, 0.48)), 0.0);
  float wall = aEmit > 5.0 ? 1.0 : uWall;
  float mass = step(15.0, aEmit);
  float glow = max(aEmit - 10.0 * (step(5.0, aEmit) + mass), uEmit);
  vec3 lit = uLight * (0.74 + 0.42 * sun + 0.08 * n.y);
  vCol = aCol * uTint.rgb * mix(lit, vec3(1.0), clamp(glow, 0.0, 1.0));
  float away = distance(place.xyz, uEye);
  vFog = clamp((away - 13.0) / 26.0, 0.0, 0.92) * (1.0 - 0.5 * glow);
  vHigh = place.y;
  vWall = wall;
  vBefore = dot(place.xz - uCut.xy, uCut.zw);
  vBeside = dot(place.xz - uCut.xy, vec2(uCut.w, -uCut.z));
  if (mass > 0.5 && uCut.z == 0.0 && uCut.w == 0.0) vWall = 2.0;
  gl_Position = uView * place;
  vDepth = gl_Position.w;
}`;
const fragmentSource = `#version 300 es
precision mediump float;
in vec3 vCol; in float vFog, vHigh, vDepth, vWall, vBefore, vBeside;
uniform float uAlpha; uniform vec3 uFog; uniform vec4 uHole;
out vec4 colour;
void main() {
  // Between the party and the eye, walls end low.
  if (vWall > 1.5 || (vWall > 0.5 && vHigh > mix(9.0, 0.72, smoothstep(-0.1, 0.35, vBefore)))) discard;
  // Crates, machines and ice that stand there are seen through.
  bool isThere = vWall < -0.5 && vHigh > 0.75 && vBefore > 0.2 && vBefore < 3.0 && abs(vBeside) < 0.8;
  if (isThere && mod(floor(gl_FragCoord.x) + floor(gl_FragCoord.y), 2.0) < 0.5) discard;
  // In a talk, what stands between the eye and who speaks is seen through.
  if (uHole.z > 0.0 && vHigh > 0.35 && vDepth < uHole.w) {
    float away = distance(gl_FragCoord.xy, uHole.xy) / uHole.z;
    float grid = mod(floor(gl_FragCoord.x) + floor(gl_FragCoord.y) * 2.0, 4.0) * 0.12;
    if (away < 0.62 + grid) discard;
  }
  colour = vec4(mix(vCol, uFog, vFog), uAlpha);
}`;

interface Mesh {
  buf: WebGLBuffer;
  array: WebGLVertexArrayObject;
  n: number;
}
interface Fx {
  kind: 'explosion' | 'foam' | 'tide' | 'mark' | 'bolt';
  t: number;
  x: number;
  z: number;
  toX?: number;
  toZ?: number;
  y?: number;
  col?: string;
}
interface CameraWish {
  x: number;
  y: number;
  z: number;
  yaw: number;
  pitch: number;
  dist: number;
}
const lives = { explosion: 0.7, foam: 1.2, tide: 0.9, mark: 0.6, bolt: 0.16 };
const full: Rgb = [1, 1, 1];

/** Draws an area and its people on a canvas. It reads the game and never changes it, but for which way a door spans. */
export class Renderer {
  readonly gl: WebGL2RenderingContext;
  readonly canvas: HTMLCanvasElement;
  readonly st = new MatrixStack();
  readonly cube: Mesh;
  readonly cylM: Mesh;
  readonly sph: Mesh;
  private readonly taperM: Mesh;
  /** The area's fixed parts; emptied when it has changed. */
  static: Mesh | null = null;
  vp: Float32Array | null = null;
  ivp: Float32Array | null = null;
  readonly cam = { tx: null as number | null, yaw: 0.0, pitch: 0.92, dist: 10.5 };
  time = 0;
  private readonly now: CameraWish = { x: 0, y: 0, z: 0, yaw: 0, pitch: 0.9, dist: 10 };
  private readonly tool: WebGLProgram;
  private readonly places: Record<string, WebGLUniformLocation | null> = {};
  private bound: Mesh | null = null;
  private light: LightMap | null = null;
  private fx: Fx[] = [];
  private waiting: { t: number; fx: Fx; from: number; to: number }[] = [];
  private shaking = 0;
  private shown = '';

  constructor(canvas: HTMLCanvasElement) {
    const gl = canvas.getContext('webgl2', { antialias: !isSlowMachine(), alpha: false });
    if (!gl || gl.isContextLost()) throw new Error('No 3D drawing context');
    this.gl = gl;
    this.canvas = canvas;
    this.tool = this.program(vertexSource, fragmentSource);
    for (const name of [
      'uView',
      'uModel',
      'uTint',
      'uEmit',
      'uAlpha',
      'uLight',
      'uEye',
      'uFog',
      'uHole',
      'uWall',
      'uCut',
    ])
      this.places[name] = gl.getUniformLocation(this.tool, name);
    gl.enable(gl.DEPTH_TEST);
    const make = (fill: (b: MeshBuilder) => void) => {
      const b = new MeshBuilder();
      fill(b);
      return this.mesh(b);
    };
    this.cube = make((b) => {
      b.box(-0.5, -0.5, -0.5, 0.5, 0.5, 0.5, { side: full });
      b.quad([-0.5, -0.5, -0.5], [0.5, -0.5, -0.5], [0.5, -0.5, 0.5], [-0.5, -0.5, 0.5], [0, -1, 0]);
    });
    this.cylM = make((b) => b.cylinder(0, -0.5, 0, 0.5, 0.5, full, 1, 12));
    this.taperM = make((b) => b.cylinder(0, -0.5, 0, 0.46, 0.5, full, 1.12, 8));
    this.sph = make((b) => sphere(b, 12, 7));
  }

  // ── The card ──

  program(vertex: string, fragment: string): WebGLProgram {
    const { gl } = this;
    const program = gl.createProgram();
    for (const [type, source] of [
      [gl.VERTEX_SHADER, vertex],
      [gl.FRAGMENT_SHADER, fragment],
    ] as const) {
      const shader = gl.createShader(type)!;
      gl.shaderSource(shader, source);
      gl.compileShader(shader);
      if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS) && !gl.isContextLost())
        throw new Error(gl.getShaderInfoLog(shader) ?? 'A shader was refused');
      gl.attachShader(program, shader);
      gl.deleteShader(shader);
    }
    gl.linkProgram(program);
    if (!gl.getProgramParameter(program, gl.LINK_STATUS) && !gl.isContextLost())
      throw new Error(gl.getProgramInfoLog(program) ?? 'A program was refused');
    return program;
  }

  private mesh(b: MeshBuilder): Mesh {
    const { gl } = this;
    const array = gl.createVertexArray();
    const buf = gl.createBuffer();
    gl.bindVertexArray(array);
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, b.numbers.subarray(0, b.length), gl.STATIC_DRAW);
    for (const [place, size, from] of [
      [0, 3, 0],
      [1, 3, 12],
      [2, 3, 24],
      [3, 1, 36],
    ] as const) {
      gl.enableVertexAttribArray(place);
      gl.vertexAttribPointer(place, size, gl.FLOAT, false, vertexNumbers * 4, from);
    }
    this.bound = null;
    return { buf, array, n: b.length / vertexNumbers };
  }
  bindMesh(mesh: Mesh): void {
    this.gl.bindVertexArray(mesh.array);
    this.bound = mesh;
  }

  draw(mesh: Mesh, colour: Colour = full, emission = 0, opacity = 1): void {
    const { gl, places } = this;
    if (mesh !== this.bound) this.bindMesh(mesh);
    const [r, g, b] = rgb(colour);
    gl.uniformMatrix4fv(places.uModel!, false, this.st.m);
    gl.uniform4f(places.uTint!, r, g, b, 1);
    gl.uniform1f(places.uEmit!, emission);
    gl.uniform1f(places.uAlpha!, opacity);
    gl.drawArrays(gl.TRIANGLES, 0, mesh.n);
  }

  private piece(
    mesh: Mesh,
    x: number,
    y: number,
    z: number,
    w: number,
    h: number,
    d: number,
    colour: Colour,
    emission: number,
  ): void {
    this.st.push().t(x, y, z).s(w, h, d);
    this.draw(mesh, colour, emission);
    this.st.pop();
  }
  part = (x: number, y: number, z: number, w: number, h: number, d: number, colour: Colour, emission = 0): void =>
    this.piece(this.cube, x, y, z, w, h, d, colour, emission);
  cyl = (x: number, y: number, z: number, w: number, h: number, d: number, colour: Colour, emission = 0): void =>
    this.piece(this.cylM, x, y, z, w, h, d, colour, emission);
  ball = (x: number, y: number, z: number, w: number, h: number, d: number, colour: Colour, emission = 0): void =>
    this.piece(this.sph, x, y, z, w, h, d, colour, emission);
  taper = (x: number, y: number, z: number, w: number, h: number, d: number, colour: Colour, emission = 0): void =>
    this.piece(this.taperM, x, y, z, w, h, d, colour, emission);

  // ── A frame ──

  /** The area has changed: its fixed parts are built anew. */
  forget(): void {
    this.dropStatic();
  }
  private dropStatic(): void {
    if (!this.static) return;
    this.gl.deleteBuffer(this.static.buf);
    this.gl.deleteVertexArray(this.static.array);
    this.static = null;
  }

  render(game: Game, dt: number): void {
    const { gl, st, canvas, places } = this;
    const { area, leader } = game;
    if (!area || !leader) return;
    this.time += dt;
    if (this.shown !== area.id) {
      this.shown = area.id;
      this.dropStatic();
      this.fx = [];
      this.waiting = [];
    }
    if (!this.static) {
      this.light = lightOf(area);
      this.static = this.mesh(buildGround(game, this.light));
    }
    this.aim(game, dt);
    gl.viewport(0, 0, canvas.width, canvas.height);
    const fog = rgb(area.def.theme.fog);
    gl.clearColor(fog[0], fog[1], fog[2], 1);
    gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);
    gl.useProgram(this.tool);
    gl.uniformMatrix4fv(places.uView!, false, this.vp!);
    gl.uniform3f(places.uFog!, ...fog);
    st.reset();
    this.bound = null;
    const { now } = this;
    const middle = this.isFacing && this.project(now.x, now.y, now.z);
    const radius = canvas.height * 0.5;
    const [cutX, cutZ] = this.isClear ? [0, 0] : [Math.sin(now.yaw), Math.cos(now.yaw)];
    gl.uniform4f(places.uCut!, now.x, now.z, cutX, cutZ);
    gl.uniform1f(places.uWall!, -1); // Whatever of it is no wall.
    if (middle) gl.uniform4f(places.uHole!, middle[0], canvas.height - middle[1], radius, middle[2] - 0.75);
    this.illuminate(full);
    this.draw(this.static);
    gl.uniform4f(places.uHole!, 0, 0, 0, 0);
    gl.uniform1f(places.uWall!, 1);
    this.drawDoors(game);
    gl.uniform1f(places.uWall!, 0);
    for (const thing of game.objects) this.drawThing(thing, game);
    for (const c of game.creatures) if (!this.hidesSpeaker(c, game)) this.drawCreature(c, game);
    this.drawEffects(dt, game);
  }

  private illuminate(light: Rgb): void {
    this.gl.uniform3f(this.places.uLight!, light[0], light[1], light[2]);
  }
  /** Whoever speaks has a lamp of his own, however dark it is around him. */
  private illuminateAt(x: number, z: number, speaks = false): void {
    const [r, g, b] = this.light!.at(x, z).map((part) => part * 1.1 + 0.1) as [number, number, number];
    this.illuminate(speaks ? [Math.max(r, 1.12), Math.max(g, 1.02), Math.max(b, 0.92)] : [r, g, b]);
  }

  /** The camera stands before somebody's face; what a sign tells is read from above. */
  private isFacing = false;
  /** No wall is between the two: else walls end low, as they do while one walks. */
  private isClear = false;

  /** The camera follows the leader; in a talk it turns to who speaks. */
  private aim(game: Game, dt: number): void {
    const { cam, now, canvas } = this;
    const leader = game.leader!;
    const wish: CameraWish = { x: leader.x, y: 0.8, z: leader.z, yaw: cam.yaw, pitch: cam.pitch, dist: cam.dist };
    const speaker = game.dialog && game.creatures.find(({ uid }) => uid === game.dialog!.speaker.uid);
    this.isFacing = this.isClear = false;
    if (game.dialog) {
      const other =
        speaker && speaker !== leader
          ? speaker
          : game.dialog.owner && 'uid' in game.dialog.owner
            ? game.dialog.owner
            : null;
      const shown = speaker ?? other;
      if (shown) {
        this.isFacing = true;
        const towards = shown === leader ? other : leader;
        const angle =
          towards && dist(towards.x, towards.z, shown.x, shown.z) > 0.3
            ? Math.atan2(towards.x - shown.x, towards.z - shown.z)
            : shown.ang;
        const tall =
          shown.model.kind === 'large' ? 1.9 : shown.model.kind === 'beast' ? 0.5 : 1.5 * (shown.model.size ?? 1);
        const away = 3.1 + tall * 0.4;
        const aside = tall < 1.2 ? 0.95 : 0.42;
        // Over the other shoulder, from farther aside, or nearer, when crates or a wall stand before the eye.
        const turns = [aside, -aside, aside + 0.5, -aside - 0.5, aside + 1, -aside - 1];
        const stands = [away, away * 0.72].flatMap((length) => turns.map((by) => ({ by, length })));
        const free = stands.find(({ by, length }) => {
          const back = length + 0.4; // Nor does the eye touch the wall behind it.
          const [x, z] = [shown.x + Math.sin(angle + by) * back, shown.z + Math.cos(angle + by) * back];
          return los(game, x, z, shown.x, shown.z);
        });
        this.isClear = free !== undefined;
        Object.assign(wish, {
          x: shown.x,
          y: Math.max(0.25, tall - 0.65), // The face stays above the words.
          z: shown.z,
          yaw: angle + (free?.by ?? aside),
          pitch: 0.2,
          dist: free?.length ?? away,
        });
      }
    }
    const isJump = cam.tx === null;
    cam.tx = leader.x;
    const glide = isJump ? 1 : 1 - Math.exp(-dt * (game.dialog ? 6 : 8));
    for (const key of ['x', 'y', 'z', 'pitch', 'dist'] as const) now[key] += (wish[key] - now[key]) * glide;
    const turn = Math.atan2(Math.sin(wish.yaw - now.yaw), Math.cos(wish.yaw - now.yaw));
    now.yaw += turn * glide;
    this.shaking = Math.max(0, this.shaking - dt * 1.4);
    const shake = this.shaking * 0.35;
    const eye: Rgb = [
      now.x + Math.sin(now.yaw) * Math.cos(now.pitch) * now.dist + Math.sin(this.time * 57) * shake,
      now.y + Math.sin(now.pitch) * now.dist + Math.sin(this.time * 71) * shake,
      now.z + Math.cos(now.yaw) * Math.cos(now.pitch) * now.dist,
    ];
    this.gl.useProgram(this.tool);
    this.gl.uniform3f(this.places.uEye!, ...eye);
    this.eye = eye;
    const aspect = canvas.width / Math.max(1, canvas.height);
    this.vp = multiply(perspective(0.82, aspect, 0.2, 90), lookFrom(eye, [now.x, now.y, now.z]));
    this.ivp = invert(this.vp);
  }

  private eye: Rgb = [0, 0, 0];
  /** Whoever stands before the one who speaks is not shown for a moment. */
  private hidesSpeaker(c: Creature, { dialog, leader }: Game): boolean {
    if (!dialog || c.uid === dialog.speaker.uid || (c === dialog.owner && c !== leader)) return false;
    const { eye, now } = this;
    const [dx, dz] = [now.x - eye[0], now.z - eye[2]];
    const share = ((c.x - eye[0]) * dx + (c.z - eye[2]) * dz) / (dx * dx + dz * dz || 1);
    return (
      share < 0.95 &&
      share > -0.2 &&
      dist(c.x, c.z, eye[0] + dx * share, eye[2] + dz * share) < (c === leader ? 0.5 : 0.8)
    );
  }

  drawDoors(game: Game): void {
    const { wall, trim } = game.area!.def.theme;
    for (const door of game.doors) {
      const { x, z, anim, locked } = door;
      this.illuminateAt(x + 0.5, z + 0.5);
      const off = 0.25 + 0.5 * anim;
      for (const side of [-1, 1]) {
        const strip = locked ? '#a04040' : trim;
        if (isAcross(game, door)) {
          this.part(x + 0.5 + side * off, 1.3, z + 0.5, 0.5, 2.6, 0.18, shade(wall, 0.85));
          this.part(x + 0.5 + side * (off - 0.2), 1.3, z + 0.5, 0.06, 2.2, 0.2, strip, 0.9);
        } else {
          this.part(x + 0.5, 1.3, z + 0.5 + side * off, 0.18, 2.6, 0.5, shade(wall, 0.85));
          this.part(x + 0.5, 1.3, z + 0.5 + side * (off - 0.2), 0.2, 2.2, 0.06, strip, 0.9);
        }
      }
    }
  }

  private drawThing(thing: Thing, game: Game): void {
    const { x, z, type } = thing;
    const { st, time } = this;
    if (type === 'trig' || (type === 'mine' && !thing.found)) return;
    this.illuminateAt(x, z);
    st.push().t(x, 0, z);
    if (type === 'exit') {
      const { trim } = game.area!.def.theme;
      const pulse = 0.6 + 0.3 * Math.sin(time * 2.5);
      this.part(0, 0.02, 0, 0.86, 0.03, 0.86, shade(trim, 0.8), pulse);
      for (const side of [-1, 1]) this.part(side * 0.46, 1.1, 0, 0.1, 2.2, 0.1, shade(trim, 0.7), 0.4);
      this.part(0, 2.25, 0, 1.02, 0.16, 0.16, trim, pulse);
    } else if (type === 'mine') {
      this.cyl(0, 0.05, 0, 0.4, 0.08, 0.4, '#4a4444');
      this.ball(0, 0.11, 0, 0.12, 0.1, 0.12, '#ff3020', time % 0.6 < 0.3 ? 1 : 0.2);
    } else if (type === 'corpse') {
      this.ball(0, 0.1, 0, 0.5, 0.24, 0.42, '#6a5a44');
      this.part(0, 0.2, 0, 0.12, 0.08, 0.12, '#c0a050', 0.3);
    } else if (type === 'sign') {
      this.part(0, 0.55, 0, 0.07, 1.1, 0.07, '#4a3c30');
      this.part(0, 1.25, 0.02, 0.8, 0.56, 0.06, '#d8c8a0', 0.25);
      for (let row = 0; row < 3; row++)
        this.part(-0.05 + row * 0.03, 1.4 - row * 0.13, 0.06, 0.55 - row * 0.07, 0.04, 0.01, '#4a4038');
    } else {
      const tone = thing.looted ? '#6a6a6c' : thing.model === 'chest' ? '#8a5a30' : '#4f7086';
      this.part(0, 0.3, 0, 0.74, 0.6, 0.52, tone);
      this.part(0, 0.64, thing.looted ? -0.2 : 0, 0.78, 0.1, 0.56, shade(tone, 1.25));
      if (!thing.looted) this.part(0, 0.42, 0.27, 0.12, 0.14, 0.03, thing.locked ? '#e04030' : '#60e080', 0.9);
    }
    st.pop();
  }

  private drawCreature(c: Creature, game: Game): void {
    const { st } = this;
    if (c.dead && c.deadT > 12 && c.faction !== 'party') return;
    const speaks = game.dialog?.speaker.uid === c.uid;
    this.illuminateAt(c.x, c.z, speaks);
    if (this.selected === c.uid || (game.combat && c.faction === 'hostile' && c.aggro && !c.dead)) {
      const tone = c.faction === 'hostile' ? '#ff4030' : c.faction === 'party' ? '#50d0ff' : '#ffe080';
      st.push()
        .t(c.x, 0.02, c.z)
        .s(c.radius * 3, 0.02, c.radius * 3);
      this.draw(this.cylM, tone, 1);
      st.pop();
    }
    st.push()
      .t(c.x, 0.03, c.z)
      .s(c.radius * 2.4, 0.012, c.radius * 2.4);
    this.draw(this.cylM, shade(game.area!.def.theme.floor, 0.42));
    st.pop();
    st.push().t(c.x, 0, c.z).ry(c.ang);
    const size = c.model.size ?? 1;
    if (size !== 1) st.s(size);
    if (c.dead) {
      const fall = Math.min(1, c.deadT * 2.6);
      st.t(0, 0.16 * fall, 0).rx(-1.5 * fall);
    } else if (c.effects.some(({ id }) => id === 'knockdown')) st.t(0, 0.16, 0).rx(-1.4);
    const { kind } = c.model;
    if (kind === 'machine') drawMachine(this, c, c.model, c.anim);
    else if (kind === 'large') drawLarge(this, c, c.model);
    else if (kind === 'beast') drawBeast(this, c, c.model);
    else drawHuman(this, c, c.model, limbAngles(c, c.anim, this.time), game.dialog ? { speaks } : undefined);
    st.pop();
  }
  selected: number | null = null;

  cloakColour = (id: string): string | undefined => ITEMS[id]?.colour;
  /** In a hand that hangs down. */
  weapon(id: string): void {
    const item = ITEMS[id];
    if (!item || item.nodrop) return;
    const { st } = this;
    st.push().t(0, -0.5, 0.04);
    if (item.wt === 'ranged') {
      const length = item.two ? 0.75 : 0.3;
      st.rx(Math.PI / 2);
      this.part(0, 0, length / 2 - 0.05, 0.07, 0.09, length, '#3c4048');
      this.part(0, 0.02, length - 0.04, 0.05, 0.05, 0.06, '#60d0ff', 0.8);
      this.part(0, -0.08, 0.02, 0.05, 0.14, 0.06, '#5a4030');
    } else {
      const length = item.two ? 1.15 : id === 'knife' ? 0.34 : 0.68;
      const tone =
        id === 'tide_blade'
          ? '#60e0f0'
          : id === 'mop' || id === 'boathook' || id === 'rolling_pin'
            ? '#b08a58'
            : '#b8c0cc';
      this.part(0, 0, length / 2, 0.05, 0.05, length, tone, id === 'tide_blade' ? 0.8 : 0);
      this.part(0, 0, 0.05, 0.16, 0.06, 0.05, '#8a6a30');
    }
    st.pop();
  }

  // ── What passes ──

  effect(kind: string, x: number, z: number): void {
    if (kind in lives) this.fx.push({ kind: kind as 'tide', t: 0, x, z });
  }
  bolt(from: number, to: number, delay: number, col: string): void {
    this.waiting.push({ t: delay, from, to, fx: { kind: 'bolt', t: 0, x: 0, z: 0, col } });
  }
  shake(v: number): void {
    this.shaking = Math.max(this.shaking, v);
  }

  private drawEffects(dt: number, game: Game): void {
    for (const shot of this.waiting) shot.t -= dt;
    for (const { t, fx, from, to } of this.waiting) {
      const [a, b] = [game.creatureByUid(from), game.creatureByUid(to)];
      if (t <= 0 && a && b) this.fx.push({ ...fx, x: a.x, z: a.z, toX: b.x, toZ: b.z });
    }
    this.waiting = this.waiting.filter(({ t }) => t > 0);
    if (this.fx.length === 0) return;
    const { gl, st } = this;
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE);
    gl.depthMask(false);
    for (const fx of this.fx) {
      fx.t += dt;
      const share = Math.min(1, fx.t / lives[fx.kind]);
      st.push().t(fx.x, 0, fx.z);
      if (fx.kind === 'bolt') {
        const [dx, dz] = [fx.toX! - fx.x, fx.toZ! - fx.z];
        const length = Math.hypot(dx, dz);
        st.t(dx * share, 1.15, dz * share)
          .ry(Math.atan2(dx, dz))
          .s(0.07, 0.07, Math.min(1.4, length));
        this.draw(this.cube, fx.col ?? '#ff4030', 1, 0.95);
      } else if (fx.kind === 'mark') {
        st.t(0, 0.05, 0).s(0.7 * (1 - share) + 0.1, 0.03, 0.7 * (1 - share) + 0.1);
        this.draw(this.cylM, '#70e0a0', 1, 0.7 * (1 - share));
      } else {
        const tone = { explosion: '#ff9030', foam: '#d0f0ff', tide: '#30b0e0' }[fx.kind];
        const size = fx.kind === 'tide' ? 0.6 + share * 1.4 : 0.6 + share * 4.4;
        st.t(0, fx.kind === 'tide' ? share * 1.6 : 0.6, 0).s(size, fx.kind === 'tide' ? 0.16 : size * 0.8, size);
        this.draw(fx.kind === 'tide' ? this.cylM : this.sph, tone, 1, 0.75 * (1 - share));
      }
      st.pop();
    }
    this.fx = this.fx.filter(({ t, kind }) => t < lives[kind]);
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }

  // ── Between world and screen ──

  /** In pixels of the canvas, with the depth; nothing for what lies behind the camera. */
  project(x: number, y: number, z: number): [number, number, number] | null {
    const { vp, canvas } = this;
    if (!vp) return null;
    const row = (at: number) => vp[at]! * x + vp[4 + at]! * y + vp[8 + at]! * z + vp[12 + at]!;
    const w = row(3);
    if (w <= 0.05) return null;
    return [((row(0) / w) * 0.5 + 0.5) * canvas.width, (1 - ((row(1) / w) * 0.5 + 0.5)) * canvas.height, w];
  }

  ray(sx: number, sy: number): { o: Rgb; d: Rgb } {
    const { ivp, canvas } = this;
    const [nx, ny] = [(2 * sx) / canvas.width - 1, 1 - (2 * sy) / canvas.height];
    const point = (nz: number): Rgb => {
      const row = (at: number) => ivp![at]! * nx + ivp![4 + at]! * ny + ivp![8 + at]! * nz + ivp![12 + at]!;
      const w = row(3);
      return [row(0) / w, row(1) / w, row(2) / w];
    };
    const [o, far] = [point(-1), point(1)];
    const way: Rgb = [far[0] - o[0], far[1] - o[1], far[2] - o[2]];
    const length = Math.hypot(...way) || 1;
    return { o, d: [way[0] / length, way[1] / length, way[2] / length] };
  }

  pick(game: Game, sx: number, sy: number): { ground: true; x: number; z: number } | Creature | Door | Thing | null {
    if (!this.ivp || !game.area) return null;
    const { o, d } = this.ray(sx, sy);
    let best: Creature | Door | Thing | null = null;
    let least = Number.POSITIVE_INFINITY;
    const test = (x: number, z: number, low: number, high: number, radius: number, one: Creature | Door | Thing) => {
      // The nearest point of the ray to an upright line.
      const flat = d[0] * d[0] + d[2] * d[2];
      const t = flat < 1e-6 ? 0 : ((x - o[0]) * d[0] + (z - o[2]) * d[2]) / flat;
      const y = o[1] + d[1] * t;
      if (t <= 0 || t >= least || y < low || y > high) return;
      if (Math.hypot(o[0] + d[0] * t - x, o[2] + d[2] * t - z) > radius) return;
      [best, least] = [one, t];
    };
    const testAll = (people: readonly Creature[]) => {
      for (const c of people) {
        const tall = { large: 2.3, beast: 0.8, machine: 1.3, human: 1.9 }[c.model.kind] * (c.model.size ?? 1);
        test(c.x, c.z, -0.1, tall, Math.max(0.36, c.radius * 1.25), c);
      }
    };
    const people = game.creatures.filter(({ dead }) => !dead);
    // In a fight the enemy is meant, whoever stands before him.
    if (game.combat) testAll(people.filter(({ faction }) => faction === 'hostile'));
    if (best) return best;
    testAll(people);
    for (const thing of game.objects) {
      if (thing.type === 'trig' || (thing.type === 'mine' && !thing.found)) continue;
      test(thing.x, thing.z, -0.1, thing.type === 'exit' ? 2.3 : thing.type === 'sign' ? 1.6 : 0.8, 0.5, thing);
    }
    for (const door of game.doors) if (!door.open) test(door.x + 0.5, door.z + 0.5, 0, 2.6, 0.52, door);
    if (best) return best;
    if (d[1] >= -0.001) return null;
    const t = -o[1] / d[1];
    return { ground: true, x: o[0] + d[0] * t, z: o[2] + d[2] * t };
  }

  dispose(): void {
    this.dropStatic();
    this.gl.getExtension('WEBGL_lose_context')?.loseContext();
  }
}
