/*
 * Draws the picture of a film for a given time. stage works out the moment without a renderer:
 * cast and vehicles from WORLDS, the solved bones of each figure, then the camera, which is given
 * those bones to aim at. Zeltra holds the meshes and textures and draws such a moment: the set
 * first, then shadows, figures and vehicles, and the overlays last. The film object calls at
 * before render, because the slate's bar depends on the clap time that at stores.
 */
import { type Bones, DIM, type Pose, type Size } from '#kits/films/figure/bones.ts';
import { castShadows, Figure } from '#kits/films/figure/figure.ts';
import type { Film } from '#kits/films/film-player.ts';
import { FilmFrame, progressOf, rise, shotIn, within } from '#kits/films/frame.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { ScoreReader } from '#lib/music/score.ts';
import { clamp } from '#lib/numbers.ts';
import { type Aim, cameraOf, type Focus } from './cameras.ts';
import { LOOKS, MEMBERS } from './cast.ts';
import { lastBlow } from './fight.ts';
import { texName } from './paint.ts';
import { PROPS, type Slate, slateProp, VEHICLES, type Vehicle, type VehicleName } from './props.ts';
import { buildScenery } from './scenery.ts';
import { score } from './score.ts';
import { SETS, type SetPlan, SetTools, type Stage } from './sets.ts';
import { BEAT0, bar, beatAt, DURATION, SHOTS, type ZeltraShot } from './shots.ts';
import { type Actor, type Carried, type Driven, WORLDS } from './world.ts';

export const music = new ScoreReader(score);

/** Bones need only the size of a body, no meshes: one light record for each size and scale serves every pose. */
const sizes = new Map<string, { d: Size; scale: number }>();
/**
 * A missing size or scale counts as 'm' or 1, so a look with neither shares the record 'm1'. The
 * bones come back as m, and drawing uses them again instead of solving the pose twice.
 */
export function solveFocus(look: { size?: string; scale?: number }, pose: Pose): Aim {
  const { size = 'm', scale = 1 } = look;
  const key = `${size}${scale}`;
  let record = sizes.get(key);
  if (!record) {
    record = { d: DIM[size]!, scale };
    sizes.set(key, record);
  }
  // solve is borrowed without a real Figure, which works only while it needs nothing but d and
  // scale from its this.
  const m = Figure.prototype.solve.call(record, pose);
  return {
    head: M4.point(m.head, [0, 0, 0]),
    hips: M4.point(m.hips, [0, 0, 0]),
    hand: M4.point(m.foreR, [0, -0.3, 0]),
    foot: M4.point(m.shinR, [0, -0.45, 0.05]),
    m,
  };
}

/** Everything about a moment: who is where, and what the camera sees. */
export function stage(t: number, shot: ZeltraShot): Stage {
  const beat = beatAt(t);
  const { cast, vehicles } = WORLDS[shot.scene]!(t, beat, shot);
  // The actors are added to the same object under their ids, so an id must be unique and must not
  // be 'vehicles'.
  const focus = { vehicles } as unknown as Focus;
  for (const { id, look, pose } of cast) {
    sing(id, pose, t);
    focus[id] = solveFocus(LOOKS[look]!, pose);
  }
  const u = progressOf(shot, t);
  const camera = cameraOf(shot.scene, shot.cam)(t, u, focus);
  if (shot.grade) camera.grade = shot.grade;
  return { t, beat, energy: music.energyAt(t), shot, u, cast, vehicles, focus, camera };
}

/** Mouths follow the voices, and everybody blinks. */
function sing(id: string, pose: Pose, t: number): void {
  const mouth = music.mouth(id, t);
  if (mouth.open > 0) {
    pose.mouth = mouth.open;
    pose.wide = mouth.wide;
  }
  // Initial and length of the id set the blinking, so different ids tend to blink apart. For
  // 'lev', code 108 gives a rhythm of 3.8 s and an offset of 2.1 s: his eyes first close at 1.7 s,
  // for 0.14 s.
  const rhythm = 2.6 + (id.charCodeAt(0) % 5) * 0.4;
  const since = (t + id.length * 0.7) % rhythm;
  if (since < 0.14) pose.blink = 1;
}

/**
 * The offset lies in the frame of the body part and the turns come after it, so a prop turns about
 * its own origin.
 */
const placeOf = ({ part, at, rot = [0, 0, 0] }: Carried, m: Bones): Matrix =>
  M4.chain(m[part], M4.translate(...at), M4.rotY(rot[1]), M4.rotX(rot[0]), M4.rotZ(rot[2]));

class Zeltra {
  private readonly r: Renderer;
  private readonly frame: FilmFrame;
  private readonly tools: SetTools;
  private readonly figures: Readonly<Record<string, Figure>>;
  private readonly props: Readonly<Record<string, Mesh>>;
  private readonly vehicles: Readonly<Record<VehicleName, Vehicle>>;
  private readonly slate: Slate;
  private readonly names: Readonly<Record<string, Texture>>;
  private readonly feed;

  constructor(r: Renderer) {
    this.r = r;
    this.frame = new FilmFrame(r, 2.1);
    this.tools = new SetTools(r, buildScenery(r));
    this.figures = Object.fromEntries(Object.entries(LOOKS).map(([id, look]) => [id, new Figure(r, look)]));
    this.props = Object.fromEntries(Object.entries(PROPS).map(([id, fill]) => [id, r.build(fill)]));
    this.vehicles = { van: VEHICLES.van(r), bike: VEHICLES.bike(r), glider: VEHICLES.glider(r) };
    this.slate = slateProp(r, MEMBERS[0]!);
    this.feed = r.frameTexture();
    this.names = Object.fromEntries(
      MEMBERS.map(({ id, name, part, color }) => [
        id,
        r.texture(512, texName(name, part, color), { height: 128, clamp: true }),
      ]),
    );
  }

  *warm(): Generator<number> {
    const figures = Object.values(this.figures);
    // Each set once, so that the card has everything when its turn comes.
    const scenes = Object.keys(SETS);
    const all = figures.length + scenes.length;
    for (const [at, figure] of figures.entries()) {
      figure.warm(['calm', 'happy', 'angry', 'scared', 'cool']);
      yield (at + 1) / all;
    }
    for (const [at, scene] of scenes.entries()) {
      const shot = SHOTS.find((each) => each.scene === scene);
      // The middle of the set's first shot stands for the set; a set without a shot draws nothing
      // but still counts as a step.
      if (shot) this.render((shot.start + shot.end) / 2);
      yield (figures.length + at + 1) / all;
    }
  }

  render(time: number) {
    const t = clamp(time, 0, DURATION);
    const shot = shotIn(SHOTS, t);
    const now = stage(t, shot);
    const { frame } = this;
    frame.clear();
    // The feed is drawn in a corner of the main picture and copied out, so it must come before the
    // picture itself.
    if (shot.cam === 'tv' || shot.cam === 'lamp') now.feed = this.shootFeed(t);
    const plan = SETS[shot.scene]!;
    const jolt = this.jolt(now);
    now.camera.fx = { vignette: 0.45, grain: 0.035, time: t };
    if (jolt) now.camera.eye = V3.add(now.camera.eye!, [jolt * Math.sin(t * 70), jolt * Math.cos(t * 57), 0]);
    this.shoot(plan, now, frame.main);
    frame.bloom({ strength: plan.bloom, gain: 2.6, add: -2 });
    this.overlays(now);
    return { shot, polys: frame.polys, fade: this.fadeAt(t), overlay: null };
  }

  /** What the old television shows: the band, as the camcorder saw it. */
  private shootFeed(t: number) {
    // Runs through the seconds from 6 to 8 again and again at 0.9 of the speed: t = 21 gives 18.9
    // % 2 = 0.9, so 6.9.
    const then = 6 + ((t * 0.9) % 2);
    const now = stage(then, SHOTS[2]!);
    const { main } = this.frame;
    // Four to three: a main height of 720 gives 360 by 270.
    const area = { x: main.x, y: main.y, w: Math.round(main.h / 2), h: Math.round((main.h / 2) * 0.75) };
    now.camera.fov = 52;
    now.camera.grade = [0.8, 1.05, 1.2, 0.75];
    this.shoot(SETS.set!, now, area);
    this.r.grab(this.feed, area.x, area.y, area.w, area.h);
    return this.feed;
  }

  private shoot(plan: SetPlan, now: Stage, area: { x: number; y: number; w: number; h: number }): void {
    const { tools, r } = this;
    const light = plan.env(now);
    this.frame.begin(light, now.camera, area);
    tools.look(now.camera);
    plan.draw(tools, now);
    if (plan.floor !== undefined) {
      // Only figures at this floor, or less than 0.5 above it, cast a shadow on it. Vehicles are
      // not sorted by height.
      const onFloor = now.cast.filter(({ pose }) => pose.lift >= plan.floor! - 0.01 && pose.lift < plan.floor! + 0.5);
      castShadows(r, light.sunDir!, plan.floor, (options) => {
        for (const { id, look, pose } of onFloor) this.figures[look]!.draw(pose, now.focus[id]!.m, options);
        for (const driven of now.vehicles) this.drive(driven, options);
      });
    }
    for (const one of now.cast) this.act(one, now);
    for (const driven of now.vehicles) this.drive(driven);
    plan.after?.(tools, now);
  }

  private act({ id, look, pose, silhouette, props = [] }: Actor, { focus }: Stage): void {
    const { m } = focus[id]!;
    const options: DrawOptions | undefined = silhouette ? { flat: [0.06, 0.05, 0.12, 1] } : undefined;
    this.figures[look]!.draw(pose, m, options);
    for (const carried of props) {
      const place = placeOf(carried, m);
      if (carried.id === 'clapper') this.clap(place);
      else this.r.draw(this.props[carried.id]!, place, options);
    }
  }

  /** The slate; its bar stands open until the beat on which it claps. */
  private clap(place: Matrix): void {
    const { r, slate } = this;
    const t = this.clapTime;
    // Until the clap the bar stands at 0.5 rad; then it falls at 7 rad a second and is shut after
    // about 0.07 s.
    const open = t < 0 ? 0.5 : Math.max(0, 0.5 - t * 7);
    r.draw(slate.mesh, place);
    r.draw(slate.face, place, { texture: slate.tex, tint: [1.5, 1.5, 1.5] });
    r.draw(slate.bar, M4.chain(place, M4.translate(-0.23, 0.16, 0), M4.rotZ(open)));
  }
  /**
   * Seconds since the clap, negative before it. It is set by at, which warm does not call.
   */
  private clapTime = 0;

  private drive({ id, place, roll = 0, lights }: Driven, options?: DrawOptions): void {
    const { body, glow, wheel, wheels } = this.vehicles[id];
    const { r } = this;
    r.draw(body, place, options ?? { spec: [0.5, 24], rim: 0.5 });
    if (wheel)
      for (const at of wheels)
        r.draw(wheel, M4.chain(place, M4.translate(at[0]!, at[1]!, at[2]!), M4.rotX(roll)), options);
    // Options are passed for the shadows, and a light must not cast one.
    if (glow && lights && !options) r.draw(glow, place, { additive: true, alpha: 0.5, noFog: true, glows: true });
  }

  /** How much a blow shakes the camera. */
  private jolt({ shot, t }: Stage): number {
    // Fades within 0.25 s: 0.1 s after a blow 0.036 is left. With no recent blow the 1 makes the
    // term negative, so max gives 0.
    if (shot.scene === 'street') return 0.06 * Math.max(0, 1 - (lastBlow(t)?.since ?? 1) * 4);
    if (shot.cam === 'shaft') return 0.02 * rise(t, 18.4, 19.6);
    return 0;
  }

  private overlays(now: Stage): void {
    const { frame } = this;
    const { t, shot } = now;
    if (shot.cam === 'camcorder' || shot.cam === 'tv') this.finder(now);
    const name = this.names[shot.cam];
    if (shot.scene === 'finale' && name) {
      const come = rise(t, shot.start, shot.start + 0.25);
      frame.overlay(100, 48);
      // Slides from x = -3 to 5 while it fades in; 50 by 12.5 keeps the 4:1 of the 512 by 128
      // texture.
      frame.rect(5 - 8 * (1 - come), 32, 50, 12.5, { texture: name, blend: true, alpha: come });
    }
    frame.flash(flashAt(t));
  }

  /** The finder of the camcorder: a frame, and a red lamp that blinks. */
  private finder({ t, shot }: Stage): void {
    if (shot.scene !== 'set') return;
    const { frame } = this;
    frame.overlay(100, 48);
    const white: DrawOptions = { flat: [1, 1, 1, 0.85], blend: true };
    for (const x of [6, 88]) {
      for (const y of [5, 42.6]) {
        frame.rect(x, y, 6, 0.4, white);
        frame.rect(x === 6 ? 6 : 93.6, y === 5 ? 5 : 38, 0.4, 5, white);
      }
    }
    frame.rect(48.5, 23.8, 3, 0.4, white);
    frame.rect(49.8, 22.5, 0.4, 3, white);
    if (t % 1 < 0.6) frame.rect(9, 7.5, 2.2, 2.2, { flat: [1, 0.15, 0.1, 1], blend: true });
    // The faint band wraps at 60 while the picture is 48 high, so it stays out of sight for 12 of
    // the 60 units.
    frame.rect(0, (t * 37) % 60, 100, 1.2, { flat: [1, 1, 1, 0.07], blend: true });
  }

  /**
   * The strongest cause wins, so overlapping fades don't add up past 1. The last 0.35 s of the
   * film stay fully faded.
   */
  private fadeAt(t: number): number {
    return Math.max(
      1 - rise(t, 0, 0.6),
      rise(t, DURATION - 1.3, DURATION - 0.35),
      t > 19.82 && t < 19.95 ? 1 : 0, // He has come down on the camera.
      within(t, bar(50) - 0.25, bar(50) + 0.5, 0.25),
    );
  }

  at(t: number): void {
    const first = BEAT0 + (6.5 * 60) / 85;
    const last = bar(78) + (1.5 * 60) / 85;
    // There are two claps: times below 60 s are measured from the first, the others from the last.
    this.clapTime = t < 60 ? t - first : t - last;
  }
}

/** White light at blows of the music. */
function flashAt(t: number): number {
  const hits = [bar(12), bar(28), bar(62), bar(49) + 0.35];
  // The hits need no order, as the latest one gives the smallest time. One still to come counts as
  // 9 s ago, which gives no light; a flash is gone after about 0.27 s.
  const since = Math.min(...hits.map((hit) => (t >= hit ? t - hit : 9)));
  return Math.max(0, 0.85 - since * 3.2);
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    const zeltra = new Zeltra(r);
    return {
      warm: () => zeltra.warm(),
      render(t) {
        zeltra.at(t);
        return zeltra.render(t);
      },
    };
  },
};
