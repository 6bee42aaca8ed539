import { Captions } from '#kits/films/captions.ts';
import { FilmFrame, type FrameSize, progressOf, rise, type Shot, shotIn } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import type { SongTime } from '#kits/films/song.ts';
import { Effects } from '#kits/films/sprites.ts';
import { type TextureEntries, TextureTable } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Plane, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, Camera, DrawOptions, Lighting, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Built, Stock, type Tools } from '../places.ts';
import { Cast, type Parts } from './cast.ts';
import type { CastActor } from './types.ts';

type Point = readonly number[];

/** What a camera of a clip shows at a moment: who is there, and from where one looks. */
export interface CastWorld {
  cast: readonly CastActor[];
  eye: Point;
  at: Point;
  fov: number;
  up?: Point;
  roll?: number;
  grade?: Point;
  /** How far one sees, 160 metres when left out. */
  far?: number;
  /** Whatever is nearer than so many metres is not seen: a door before the lens. */
  near?: number;
  /** Grain and dark corners of the lens. */
  lens?: { grain?: number; vignette?: number };
}

export interface CastMoment<W extends CastWorld = CastWorld> {
  t: number;
  beat: number;
  shot: Shot;
  /** How far the shot has gone, 0 to 1. */
  u: number;
  world: W;
  camera: Camera;
}

export interface CastPlace<W extends CastWorld = CastWorld> extends Pick<Built, 'build'> {
  /** How a surface is drawn, beside its texture. */
  surface?(key: string, now: CastMoment<W>): DrawOptions;
  light(now: CastMoment<W>): Lighting;
  /** Instead of the set. */
  isBare?(now: CastMoment<W>): boolean;
  /** What moves, before the people are drawn. */
  draw?(now: CastMoment<W>, tools: CastTools): void;
  /** Light in the air and what one sees through, after everything solid. */
  glow?(now: CastMoment<W>, tools: CastTools): void;
  /** Planes on which shadows fall, and how dark. */
  shadows?(now: CastMoment<W>): readonly (readonly [plane: Plane, dark: number])[];
  /** How everybody is drawn: flat before a low sun. */
  people?(now: CastMoment<W>): DrawOptions | undefined;
  bloom?: number;
}
export interface CastTools extends Tools {
  parts: Parts;
}

/** The whole of a clip with the clips' cast. */
export interface CastPlay<W extends CastWorld> {
  duration: number;
  shots: readonly Shot[];
  song: SongTime;
  /** Who is built before the first picture. */
  forms: readonly string[];
  textures: TextureEntries;
  things: Readonly<Record<string, (b: Builder) => unknown>>;
  places: Readonly<Record<string, CastPlace<W>>>;
  worldFor(t: number, shot: Shot): W;
  /** Words and whatever else lies over the picture. */
  over?(stage: CastStage<W>, now: CastMoment<W>): void;
  /** Seconds of black at the start and the end. */
  fades?: readonly [number, number];
  frame?: FrameSize;
}

/** Plays a clip with the clips' cast: sets, people and cameras, everything by time alone. */
export class CastStage<W extends CastWorld> {
  readonly r: Renderer;
  readonly play: CastPlay<W>;
  readonly frame: FilmFrame;
  readonly captions: Captions;
  readonly tools: CastTools;
  private readonly stock: Stock;

  constructor(r: Renderer, play: CastPlay<W>) {
    this.r = r;
    this.play = play;
    this.frame = new FilmFrame(r, play.frame ?? 0);
    this.captions = new Captions(this.frame);
    this.stock = new Stock(r);
    this.tools = {
      r,
      T: new TextureTable(r, play.textures),
      lights: new Lights(r),
      fx: new Effects(r),
      draw: this.stock.drawer({ build: () => {}, things: play.things }),
      parts: Cast.partsFor(r),
    };
  }

  /** Builds everybody and every place before the first picture. */
  *warm(): Generator<number> {
    const { forms, shots } = this.play;
    for (const [at, id] of forms.entries()) {
      this.tools.parts.form(id);
      yield (at + 1) / forms.length / 2;
    }
    const first = new Map<string, Shot>();
    for (const shot of shots) if (!first.has(shot.scene)) first.set(shot.scene, shot);
    let done = 0;
    for (const { start, end } of first.values()) {
      this.render((start + end) / 2);
      yield 0.5 + ++done / first.size / 2;
    }
  }

  render(time: number) {
    const { play, frame } = this;
    const t = clamp(time, 0, play.duration);
    const shot = shotIn(play.shots, t);
    frame.clear();
    const now = this.shoot(t, shot);
    frame.bloom({ strength: play.places[shot.scene]!.bloom ?? 0.6, gain: 3.4, add: -2.75 });
    play.over?.(this, now);
    const [start, end] = play.fades ?? [0.5, 0.8];
    const fade = Math.max(1 - rise(t, 0, start), rise(t, play.duration - end, play.duration - 0.05));
    return { shot, polys: frame.polys, fade, overlay: null };
  }

  shoot(t: number, shot: Shot, area: Area = this.frame.main): CastMoment<W> {
    const { play, r, frame, tools } = this;
    const place = play.places[shot.scene]!;
    const world = play.worldFor(t, shot);
    const { eye, at, fov, up, roll, grade, far = 160, near = 0.05, lens } = world;
    const camera: Camera = {
      near,
      far,
      eye,
      at,
      fov,
      ...(up && { up }),
      ...(roll && { roll }),
      ...(grade && { grade }),
      fx: { vignette: 0.3, grain: 0.02, ...lens, time: t },
    };
    const now = { t, beat: play.song.beatAt(t), shot, u: progressOf(shot, t), world, camera };
    const light = place.light(now);
    frame.begin(light, camera, area);
    tools.lights.look(camera);
    tools.fx.begin(camera, t);
    if (!place.isBare?.(now)) {
      this.stock.roomOf(place).draw(r, tools.T, null, (key) => ({
        ...(key ? { texture: tools.T.get(key) } : { spec: [0.2, 18] }),
        ...place.surface?.(key, now),
      }));
      place.draw?.(now, tools);
    }
    const act = (options?: DrawOptions) => {
      for (const actor of world.cast) Cast.drawActor(r, tools.parts, actor, options);
    };
    for (const [plane, dark] of place.shadows?.(now) ?? [])
      throwShadows(
        r,
        plane,
        { dir: light.sunDir! },
        (options) => act({ ...options, shadow: true } as DrawOptions),
        dark,
      );
    act(place.people?.(now));
    place.glow?.(now, tools);
    tools.fx.draw();
    return now;
  }
}
