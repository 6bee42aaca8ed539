import type { Placed } from '#kits/films/cameras.ts';
import { Captions, type Lettering } from '#kits/films/captions.ts';
import { type Bloom, FilmFrame, type FrameSize, progressOf, rise, type Shot, shotIn } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import type { PersonLook } from '#kits/films/person/person.ts';
import type { SongTime } from '#kits/films/song.ts';
import { Effects } from '#kits/films/sprites.ts';
import { type TextureEntries, TextureTable } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { floorAt, type Plane, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, Camera, DrawOptions, Lighting, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Acted, type Actor, Company } from './company.ts';
import { type Built, Stock, type Tools } from './places.ts';

export type { Tools };

/** Somebody on stage, and what he carries: it is drawn when his hands are known. */
export interface Player extends Actor {
  /** His name for cameras; his look when left out. */
  name?: string;
  carries?(tools: Tools, one: Acted, now: Moment): void;
}

export interface Moment<S extends Shot = Shot> {
  t: number;
  beat: number;
  shot: S;
  /** How far the shot has gone, 0 to 1, and the seconds since it began. */
  u: number;
  since: number;
  camera: Camera;
  people: People;
}
export type People = Readonly<Record<string, Acted>>;

export interface Place<S extends Shot = Shot> extends Pick<Built, 'build'> {
  /** How a surface is drawn, beside its texture. */
  surface?(key: string): DrawOptions;
  light(now: Moment<S>, tools: Tools): Lighting;
  /** What moves, before the people are drawn. */
  draw?(now: Moment<S>, tools: Tools): void;
  /** Light in the air and what one sees through, after everything solid. */
  glow?(now: Moment<S>, tools: Tools): void;
  /** Height on which shadows fall; none in the water or in the air. */
  floor?: number | null;
  shade?: number;
  /** Instead of a floor: all planes on which shadows fall, and how dark. */
  shadows?(now: Moment<S>): readonly (readonly [plane: Plane, dark: number])[];
  bloom?: number;
}

/** The whole of a clip, for a `Theatre` to play. */
export interface Play<S extends Shot = Shot> {
  duration: number;
  shots: readonly S[];
  song: SongTime;
  looks: Readonly<Record<string, PersonLook>>;
  textures: TextureEntries;
  /** Everything that moves or is carried. */
  things: Readonly<Record<string, (b: Builder) => unknown>>;
  places: Readonly<Record<string, Place<S>>>;
  /** Where a shot is filmed; its scene when left out. */
  placeOf?(shot: S): string;
  /** Who is there, by the scene of the shot. */
  worlds: Readonly<Record<string, (t: number, beat: number, shot: S) => readonly Player[]>>;
  camera(now: Omit<Moment<S>, 'camera'>): Placed;
  /** Colours of the whole picture: red, green, blue, and how much colour is taken out. */
  grade?(now: Omit<Moment<S>, 'camera'>): readonly number[] | undefined;
  frame?: FrameSize;
  lettering?: Lettering;
  /** Words and whatever else lies over the picture. */
  over?(theatre: Theatre<S>, t: number, shot: S): void;
  /** Other pictures that a frame needs first, or the whole of an unusual one; true when it is one. */
  before?(theatre: Theatre<S>, t: number, shot: S): boolean | undefined;
  bloom?: Partial<Bloom>;
  /** Seconds of black at the start and the end. */
  fades?: readonly [number, number];
}

/** Plays a clip: sets, people, cameras and words, everything by time alone. */
export class Theatre<S extends Shot = Shot> {
  readonly r: Renderer;
  readonly play: Play<S>;
  readonly frame: FilmFrame;
  readonly captions: Captions;
  readonly company: Company;
  readonly tools: Tools;
  private readonly stock: Stock;

  constructor(r: Renderer, play: Play<S>) {
    this.r = r;
    this.play = play;
    this.frame = new FilmFrame(r, play.frame ?? 0);
    this.captions = new Captions(this.frame, play.lettering);
    this.company = new Company(r, play.looks, play.song.reader);
    this.stock = new Stock(r);
    this.tools = {
      r,
      T: new TextureTable(r, play.textures),
      lights: new Lights(r),
      fx: new Effects(r),
      draw: this.stock.drawer({ build: () => {}, things: play.things }),
    };
  }

  /** Builds everybody and every place before the first picture. */
  *warm(): Generator<number> {
    for (const share of this.company.warm()) yield share / 2;
    const { shots } = this.play;
    const first = new Map<string, S>();
    for (const shot of shots) if (!first.has(this.placeOf(shot))) first.set(this.placeOf(shot), shot);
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
    if (!play.before?.(this, t, shot)) this.shoot(t, shot);
    frame.bloom({ strength: this.placeFor(shot).bloom ?? 0.6, gain: 2.4, add: -1.6, ...play.bloom });
    play.over?.(this, t, shot);
    const [start, end] = play.fades ?? [0.5, 0.8];
    const fade = Math.max(1 - rise(t, 0, start), rise(t, play.duration - end, play.duration - 0.05));
    return { shot, polys: frame.polys, fade, overlay: null };
  }

  private placeOf(shot: S): string {
    return this.play.placeOf?.(shot) ?? shot.scene;
  }
  private placeFor(shot: S): Place<S> {
    return this.play.places[this.placeOf(shot)]!;
  }

  /** Draws a shot into the picture or a part of it, also with another camera. */
  shoot(t: number, shot: S, area: Area = this.frame.main, from?: Placed): void {
    const { play, r, company, frame } = this;
    const place = this.placeFor(shot);
    const beat = play.song.beatAt(t);
    const seenIn = new Map<string, number>();
    const cast = play.worlds[shot.scene]!(t, beat, shot).map((player) => {
      const double = seenIn.get(player.look) ?? 0;
      if (!player.isHidden) seenIn.set(player.look, double + 1);
      const acted: Acted & Player = { ...player, ...company.act(player, t), double };
      return acted;
    });
    const people = Object.fromEntries(cast.map((one) => [one.name ?? one.look, one]));
    const seen = { t, beat, shot, u: progressOf(shot, t), since: t - shot.start, people };
    const grade = play.grade?.(seen);
    const camera: Camera = {
      near: 0.05,
      far: 260,
      ...(from ?? play.camera(seen)),
      ...(grade && { grade }),
      fx: { vignette: 0.3, grain: 0.02, time: t },
    };
    const now: Moment<S> = { ...seen, camera };
    const { tools } = this;
    const light = place.light(now, tools);
    frame.begin(light, camera, area);
    tools.lights.look(camera);
    tools.fx.begin(camera, t);
    this.stock.roomOf(place).draw(r, tools.T, null, (key) => ({
      ...(key ? { texture: tools.T.get(key) } : { spec: [0.2, 18] }),
      ...place.surface?.(key),
    }));
    place.draw?.(now, tools);
    const act = (options?: DrawOptions) => {
      for (const one of cast) company.draw(one, options);
    };
    const falls = place.floor === null ? [] : [[floorAt(place.floor ?? 0), place.shade ?? 0.34] as const];
    for (const [plane, dark] of place.shadows?.(now) ?? falls)
      throwShadows(r, plane, { dir: light.sunDir! }, act, dark);
    act();
    for (const one of cast) if (!one.isHidden) one.carries?.(tools, one, now);
    place.glow?.(now, tools);
    tools.fx.draw();
  }
}
