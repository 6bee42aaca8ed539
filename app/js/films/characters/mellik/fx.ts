/*
 * Draws passes over the whole canvas with WebGL: recolouring by brightness, lines around a mask,
 * textures, blur and flat colour. A drawing method calls `use`, sets its textures and uniforms,
 * then calls `done`, which draws and puts the state back. Passes that need the picture so far copy
 * it into the shared `frame` first, since a shader cannot sample the canvas it is writing to.
 * Colour ramps are worked out by `rampOf` on the CPU and kept as textures 256 by 1.
 */
import type { Renderer, Texture } from '#lib/gpu/renderer.ts';

/** Position from 0 to 1 and colour as #rrggbb. */
export type Stop = readonly [at: number, colour: string];
/** A line of a silhouette; its width is in pixels of a picture 480 wide. */
export interface Line {
  /**
   * Without it `edge` takes white for the rim and black for the ink.
   */
  color?: string;
  /**
   * Without it `edge` takes 3 for the rim and 1 for the ink; 0 draws no line.
   */
  px?: number;
}
/** Shares of the canvas from its upper left corner. */
export type Rect = readonly [x: number, y: number, w: number, h: number];
/**
 * `upload` compares the stamp with the wanted one, so an unchanged canvas is not sent to the GPU
 * again.
 */
export interface CanvasTexture {
  tex: Texture;
  stamp?: string;
}

/**
 * One list serves all the programs. A uniform that a program lacks gets the location null, and
 * WebGL ignores values set at null.
 */
const names = ['uRect', 'uFrame', 'uLut', 'uMask', 'uPx', 'uRim', 'uInk', 'uWob', 'uTex', 'uAlpha', 'uDir', 'uColor'];
interface Pass {
  program: WebGLProgram;
  aPos: number;
  at: Readonly<Record<string, WebGLUniformLocation | null>>;
}

/** `spot` runs over the rectangle from its upper left corner, `place` over the canvas from its lower left one. */
const vertexSource = `#version 300 es
in vec2 aPos; uniform vec4 uRect; out vec2 spot; out vec2 place;
void main() {
  spot = aPos;
  place = vec2(uRect.x + aPos.x * uRect.z, 1.0 - uRect.y - aPos.y * uRect.w);
  gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}`;
const head = `#version 300 es
precision highp float; in vec2 spot; in vec2 place; out vec4 colour;
`;
/**
 * `lut` aims at texel centres: brightness 0 reads at 0.5/256, brightness 1 at 255.5/256. `edge`
 * looks at 12 points on a circle, 30 degrees apart, and paints a pixel if one of them lies on the
 * other side of the mask; a width of 0 discards at once. The weights of `blur` add up to 0.28 +
 * 0.4 + 0.22 + 0.1 = 1, so brightness is kept.
 */
const sources = {
  lut: `uniform sampler2D uFrame; uniform sampler2D uLut;
void main() {
  float bright = dot(texture(uFrame, place).rgb, vec3(0.299, 0.587, 0.114));
  colour = texture(uLut, vec2((bright * 255.0 + 0.5) / 256.0, 0.5));
}`,
  edge: `uniform sampler2D uMask; uniform vec2 uPx; uniform vec4 uRim; uniform vec4 uInk; uniform vec2 uWob;
float noise(vec2 p) {
  vec2 cell = floor(p), k = fract(p); k = k * k * (3.0 - 2.0 * k);
  vec4 h = fract(sin(vec4(dot(cell, vec2(127.1, 311.7)), dot(cell + vec2(1, 0), vec2(127.1, 311.7)),
    dot(cell + vec2(0, 1), vec2(127.1, 311.7)), dot(cell + 1.0, vec2(127.1, 311.7))) + uWob.y * 7.13) * 43758.5453);
  return mix(mix(h.x, h.y, k.x), mix(h.z, h.w, k.x), k.y);
}
void main() {
  bool isIn = texture(uMask, place).r > 0.5;
  vec4 line = isIn ? uRim : uInk;
  if (line.a <= 0.0) discard;
  // The lines tremble alike on small and large pictures.
  float reach = line.a * (1.0 + uWob.x * (noise(place * vec2(42.0, 24.0)) * 2.0 - 1.0));
  bool isEdge = false;
  for (int at = 0; at < 12; at++) {
    float angle = float(at) * 0.5235988;
    vec2 there = place + vec2(cos(angle), sin(angle)) * reach * uPx;
    // What goes on beyond the picture has no border there.
    if (clamp(there, 0.0, 1.0) != there) continue;
    if ((texture(uMask, there).r > 0.5) != isIn) { isEdge = true; break; }
  }
  if (!isEdge) discard;
  colour = vec4(line.rgb, 1.0);
}`,
  tex: `uniform sampler2D uTex; uniform float uAlpha;
void main() { colour = texture(uTex, spot) * uAlpha; }`,
  blur: `uniform sampler2D uFrame; uniform vec2 uDir;
void main() {
  vec4 sum = texture(uFrame, place) * 0.28;
  sum += (texture(uFrame, place + uDir * 0.33) + texture(uFrame, place - uDir * 0.33)) * 0.2;
  sum += (texture(uFrame, place + uDir * 0.67) + texture(uFrame, place - uDir * 0.67)) * 0.11;
  sum += (texture(uFrame, place + uDir) + texture(uFrame, place - uDir)) * 0.05;
  colour = vec4(sum.rgb, 1.0);
}`,
  fill: 'uniform vec4 uColor; void main() { colour = uColor; }',
} as const;

/**
 * Needs all six digits, for the number is cut into bytes: '#102030' gives 16, 32 and 48, each over
 * 255.
 */
export const channelsOf = (colour: string): [number, number, number] => {
  const number = Number.parseInt(colour.slice(1), 16);
  return [(number >> 16) / 255, ((number >> 8) & 255) / 255, (number & 255) / 255];
};

/** 256 colours, four bytes each. Two stops at one position are a hard step. */
export function rampOf(stops: readonly Stop[]): Uint8Array<ArrayBuffer> {
  const texels = new Uint8Array(256 * 4);
  for (let i = 0; i < 256; i++) {
    const x = i / 255;
    let j = 0;
    // Goes on while x lies strictly beyond the next stop, and halts so that a pair is left. With
    // stops at 0, 0.5, 0.5 and 1, x = 127/255 stays in the first pair and x = 128/255 skips the
    // empty middle one.
    while (j < stops.length - 2 && x > stops[j + 1]![0]) j++;
    const a = stops[j]!;
    const b = stops[j + 1] ?? stops.at(-1)!;
    const span = b[0] - a[0];
    // Clamping holds the end colours outside the stops. A span of no width would divide by zero,
    // so it takes the later colour.
    const k = span > 1e-6 ? Math.max(0, Math.min(1, (x - a[0]) / span)) : 1;
    const [from, to] = [channelsOf(a[1]), channelsOf(b[1])];
    texels.set([...from.map((part, at) => Math.round((part + (to[at]! - part) * k) * 255)), 255], i * 4);
  }
  return texels;
}

/** Passes over the whole picture between and after the renderer's own drawing, which finds its state as it left it. */
export class Passes {
  readonly r: Renderer;
  /**
   * Compiled once in the constructor; the keys are those of `sources`.
   */
  readonly P: Readonly<Record<keyof typeof sources, Pass>>;
  /**
   * Copy of the canvas, overwritten by each `grab`; its content is good only for the pass that
   * follows.
   */
  readonly frame: Texture;
  private readonly quad: WebGLBuffer;
  /**
   * Keyed by the content of the stops, so equal lists built anew share one texture. Entries stay
   * for the life of the object.
   */
  private readonly luts = new Map<string, Texture>();

  constructor(r: Renderer) {
    const { gl } = r;
    this.r = r;
    this.frame = r.frameTexture();
    this.quad = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, this.quad);
    // Two triangles over the unit square. Its y runs downwards, for the vertex shader turns it
    // over.
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([0, 0, 1, 0, 1, 1, 0, 0, 1, 1, 0, 1]), gl.STATIC_DRAW);
    // `compile` reads `this.r`, so that field must be set before this.
    this.P = {
      lut: this.compile(sources.lut),
      edge: this.compile(sources.edge),
      tex: this.compile(sources.tex),
      blur: this.compile(sources.blur),
      fill: this.compile(sources.fill),
    };
  }

  compile(fs: string): Pass {
    const { gl } = this.r;
    const program = this.r.program(vertexSource, head + fs);
    return {
      program,
      aPos: gl.getAttribLocation(program, 'aPos'),
      at: Object.fromEntries(names.map((name) => [name, gl.getUniformLocation(program, name)])),
    };
  }

  /**
   * Leaves the new texture bound, which `lutTexture` relies on when it fills it. There are no
   * mipmaps, so the filter must be NEAREST or LINEAR.
   */
  texture2(filter: number): Texture {
    const { gl } = this.r;
    const texture = gl.createTexture();
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, filter);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE);
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE);
    return texture;
  }

  /**
   * Opens a pass; `done` must follow with the same one. `rect` is placed by the shader, while the
   * viewport stays the whole canvas.
   */
  use({ program, aPos, at }: Pass, rect: Rect = [0, 0, 1, 1]): void {
    const { gl, canvas } = this.r;
    gl.useProgram(program);
    gl.viewport(0, 0, canvas.width, canvas.height);
    gl.scissor(0, 0, canvas.width, canvas.height);
    gl.disable(gl.DEPTH_TEST);
    gl.depthMask(false);
    // Unbinds the vertex array of earlier drawing, or the attribute set below would be recorded in
    // it.
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ARRAY_BUFFER, this.quad);
    gl.enableVertexAttribArray(aPos);
    gl.vertexAttribPointer(aPos, 2, gl.FLOAT, false, 8, 0);
    gl.uniform4fv(at.uRect!, rect);
  }

  /**
   * Draws the six corners and undoes what `use` and the pass have set: blending, stencil, depth
   * and the attribute.
   */
  done({ aPos }: Pass): void {
    const { gl, white } = this.r;
    gl.drawArrays(gl.TRIANGLES, 0, 6);
    gl.disableVertexAttribArray(aPos);
    gl.disable(gl.BLEND);
    gl.disable(gl.STENCIL_TEST);
    gl.depthMask(true);
    gl.enable(gl.DEPTH_TEST);
    // `applyLut` leaves a ramp on unit 1, so white goes back there. Unit 0 ends up active, and
    // `edge`, `drawTex` and `blur` count on that when they bind without choosing a unit.
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, white);
    gl.activeTexture(gl.TEXTURE0);
    this.r.draws++;
  }

  private grab(): void {
    const { canvas } = this.r;
    this.r.grab(this.frame, 0, 0, canvas.width, canvas.height);
  }

  lutTexture(stops: readonly Stop[]): Texture {
    const key = JSON.stringify(stops);
    let texture = this.luts.get(key);
    if (!texture) {
      const { gl } = this.r;
      texture = this.texture2(gl.LINEAR);
      gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, 256, 1, 0, gl.RGBA, gl.UNSIGNED_BYTE, rampOf(stops));
      this.luts.set(key, texture);
    }
    return texture;
  }

  /** Gives each pixel the colour that belongs to its brightness; with `ref` only those that carry it in the stencil. */
  applyLut(stops: readonly Stop[], ref?: number): void {
    const { gl } = this.r;
    const { lut } = this.P;
    // Comes before `use` and the bindings, because making a new ramp binds it to the active unit.
    const ramp = this.lutTexture(stops);
    this.grab();
    this.use(lut);
    if (ref !== undefined) {
      gl.enable(gl.STENCIL_TEST);
      gl.stencilFunc(gl.EQUAL, ref, 255);
      // The stencil is only read, so later passes can test the same marks.
      gl.stencilOp(gl.KEEP, gl.KEEP, gl.KEEP);
    }
    gl.activeTexture(gl.TEXTURE1);
    gl.bindTexture(gl.TEXTURE_2D, ramp);
    gl.activeTexture(gl.TEXTURE0);
    gl.bindTexture(gl.TEXTURE_2D, this.frame);
    gl.uniform1i(lut.at.uLut!, 1);
    gl.uniform1i(lut.at.uFrame!, 0);
    this.done(lut);
  }

  /** Draws lines along the border of a mask: the rim within it, the ink around it. */
  edge(mask: Texture, rim?: Line, ink?: Line, wob = 0.35, seed = 0): void {
    const { gl, canvas } = this.r;
    const { edge } = this.P;
    // Keeps lines in proportion: on a canvas 960 wide the scale is 2, and 3 px become 6.
    const scale = canvas.width / 480;
    // Three channels and the width in canvas pixels. A line that was not given gets width 0, which
    // makes the shader skip that side of the border.
    const line = (given: Line | undefined, colour: string, px: number) => [
      ...channelsOf(given?.color ?? colour),
      given ? (given.px ?? px) * scale : 0,
    ];
    this.use(edge);
    gl.bindTexture(gl.TEXTURE_2D, mask);
    gl.uniform1i(edge.at.uMask!, 0);
    gl.uniform2f(edge.at.uPx!, 1 / canvas.width, 1 / canvas.height);
    gl.uniform4fv(edge.at.uRim!, line(rim, '#ffffff', 3));
    gl.uniform4fv(edge.at.uInk!, line(ink, '#000000', 1));
    // With `wob` 0.35 the width swings between 0.65 and 1.35 times its value; another `seed` gives
    // another pattern of swings.
    gl.uniform2f(edge.at.uWob!, wob, seed);
    this.done(edge);
  }

  upload(record: CanvasTexture, canvas: HTMLCanvasElement, stamp: string): void {
    // The caller must change the stamp whenever the canvas changes, or the old picture stays.
    if (record.stamp === stamp) return;
    record.stamp = stamp;
    const { gl } = this.r;
    gl.bindTexture(gl.TEXTURE_2D, record.tex);
    // `drawTex` blends with ONE, which expects colours already multiplied by their alpha. The
    // setting is global to the context, so it is switched off again after the upload.
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, canvas);
    gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, false);
  }

  drawTex(texture: Texture, alpha = 1, rect?: Rect): void {
    const { gl } = this.r;
    const { tex } = this.P;
    this.use(tex, rect);
    gl.enable(gl.BLEND);
    gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
    gl.bindTexture(gl.TEXTURE_2D, texture);
    gl.uniform1i(tex.at.uTex!, 0);
    // The shader multiplies all four channels by it, so the colours stay premultiplied while they
    // fade.
    gl.uniform1f(tex.at.uAlpha!, alpha);
    this.done(tex);
  }

  /**
   * Blurs across, then down; `px` is the reach in real canvas pixels, not scaled as in `edge`.
   */
  blur(px: number): void {
    const { gl, canvas } = this.r;
    const { blur } = this.P;
    for (const [x, y] of [
      [px / canvas.width, 0],
      [0, px / canvas.height],
    ] as const) {
      // Taken anew for each direction, so that the second pass blurs the result of the first.
      this.grab();
      this.use(blur);
      gl.bindTexture(gl.TEXTURE_2D, this.frame);
      gl.uniform1i(blur.at.uFrame!, 0);
      gl.uniform2f(blur.at.uDir!, x, y);
      this.done(blur);
    }
  }

  fill(colour: string, alpha: number, rect?: Rect): void {
    // At 0.002 a channel changes by about half a step of 255 at most, so the pass is saved.
    if (alpha <= 0.002) return;
    const { gl } = this.r;
    const { fill } = this.P;
    this.use(fill, rect);
    gl.enable(gl.BLEND);
    // The colour here is not premultiplied, hence SRC_ALPHA where `drawTex` has ONE.
    gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA);
    gl.uniform4f(fill.at.uColor!, ...channelsOf(colour), alpha);
    this.done(fill);
  }
}
