/*
 * Turns a moment of the film into a picture. `create` builds what belongs to the renderer once,
 * and its inner functions share it; sets and people are made when first needed and then kept. For
 * each frame `stage` says what is to be seen, and `drawFrame` picks a card, the inventory, the
 * dressed model or the world. In the world the set comes first, then the people, the extras, the
 * hands and last the flat overlay. The order matters, because `drawActors` writes the poses into
 * the actors and later steps read them.
 */
import { FilmFrame } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { Batches } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Area, Camera, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { TITLES } from './art/cards.ts';
import { textures } from './art.ts';
import { type Actor, looks, type Outfit, poseOf } from './cast.ts';
import { Extras } from './extras.ts';
import { draw as drawGun, gunMeshes } from './gun.ts';
import { duration, speech } from './script.ts';
import { buildSet } from './sets.ts';
import { type Stage, stage } from './stage.ts';
import { moments, rateAt, shots, speedEnds } from './track.ts';
import { buildDome, buildQuad, ENV, lightOf, type SetName, setNames, type Weather } from './world.ts';

/** A little of the colour was saved, too. */
const grade = [1, 1, 1, 0.15];

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  aspect: 16 / 9,
  create(r) {
    const frame = new FilmFrame(r, { width: 960, height: 540 });
    const T = textures(r);
    const fx = new Effects(r);
    const extras = new Extras(r, T);
    const G = gunMeshes(r);
    const dome = buildDome(r);
    const quad = buildQuad(r);
    const blob = r.build((b) => b.disc(1, 18, 0xffffff));
    const half = r.frameTexture();
    const sets = new Map<SetName, Batches>();
    const setOf = (name: SetName) => {
      // Built on first use and kept, so that a set returning in a later shot costs nothing more.
      const made = sets.get(name) ?? buildSet(name);
      sets.set(name, made);
      return made;
    };
    const people = new Map<Outfit, Person>();
    const personOf = (outfit: Outfit) => {
      // There is one body for each outfit, not for each actor. Two actors dressed alike share it,
      // and it is drawn once with each pose.
      const made = people.get(outfit) ?? new Person(r, looks[outfit]);
      people.set(outfit, made);
      return made;
    };

    // ── The world ──

    /** Light of a set, or of the key that its camera names. */
    function env({ set, camera, gun }: Stage): Lighting {
      // A camera may name a light of its own, which then replaces that of the set. The cellar's
      // lamps stay off in that case, while the road's red glow needs it.
      const light = lightOf(camera.env ?? set);
      const { eye, fwd } = camera;
      const points = [];
      // The flash sits 1.2 ahead of the eye along the ground but stays at eye height, even when
      // the camera looks up or down.
      if (gun.flash)
        points.push({ pos: [eye[0] + fwd[0] * 1.2, eye[1], eye[2] + fwd[2] * 1.2], color: [1.6, 1, 0.45] });
      if (set === 'cellar' && !camera.env)
        points.push(
          { pos: [0, 2, -1], color: [1.5, 1.12, 0.62], radius: 7 },
          // A lamp on his forehead, for whoever comes close.
          { pos: [eye[0] + 0.2, eye[1] + 0.15, eye[2] - 0.2], color: [0.75, 0.72, 0.62], radius: 3.4 },
        );
      if (set === 'road' && camera.env) points.push({ pos: [2.2, 1.2, 1], color: [1.1, 0.4, 0.28], radius: 5 });
      // A new object is made, so the points of this frame do not pile up in the light that
      // `lightOf` gave.
      return { ...light, points };
    }

    // Poses everybody and lays the shadows first, then draws the bodies in a second round. The
    // pose stays in `actor.m`, where the extras and the armour find it.
    function drawActors(actors: readonly Actor[], t: number): void {
      for (const actor of actors) {
        actor.m = poseOf(actor, t);
        // Whoever lies, sits in a barrel or is below the ground gets no round shadow, but is still
        // posed and drawn.
        if (actor.lie || actor.barrel || actor.pos[1] < 0) continue;
        const wide = actor.outfit === 'ogre' ? 0.95 : 0.45;
        const [x, , z] = actor.m.pts.pelvis;
        for (const k of [1, 0.7])
          r.draw(blob, M4.chain(M4.translate(x, 0.03 + 0.004 * k, z), M4.scale(wide * k)), {
            flat: [0, 0, 0.02, 1],
            alpha: 0.15,
            blend: true,
          });
      }
      for (const { m, outfit, acting } of actors) if (m) personOf(outfit).draw(m, acting);
    }

    /** Sky, set, whatever moves, people. Hands back what the hands need. */
    function drawSetRect(now: Stage, area: Area): { light: Lighting; lens: Camera } {
      const { set, camera, actors, t } = now;
      const light = env(now);
      const { eye, at, fov } = camera;
      const lens: Camera = { eye, at, fov, near: 0.05, far: 900, grade, fx: { grain: 0, vignette: 0.22, time: 0 } };
      frame.begin(light, lens, area);
      // A set without weather of its own takes that of the road. Weather without a sky leaves the
      // background as `begin` made it.
      const { sky } = (ENV as Partial<Record<SetName, Weather>>)[set] ?? ENV.road;
      if (sky) {
        const dim = camera.env === 'night' ? [0.07, 0.085, 0.14] : [1, 1, 1];
        // The dome goes along with the eye in x and z, so nobody can walk up to its edge. It keeps
        // its height, so the horizon does not rise with the camera.
        r.draw(dome, M4.translate(eye[0], 0, eye[2]), { texture: T.get(sky), noFog: true, glows: true, tint: dim });
      }
      setOf(set).draw(r, T);
      // Effects are gathered between `begin` and `draw`. The extras add their fire and smoke in
      // that gap, after the people have been posed.
      fx.begin(lens, t);
      drawActors(actors, t);
      extras.draw(now, fx);
      fx.draw();
      return { light, lens };
    }

    /** The player's hands and what they hold. */
    function drawViewRect({ gun }: Stage, { light, lens }: { light: Lighting; lens: Camera }, area: Area): void {
      // The hands get the light and the lens of the set just drawn, so a flash or a lamp falls on
      // them as well.
      if (gun.mode !== 'none') frame.hands(light, lens, () => drawGun(r, T, G, gun), {}, area);
    }

    function drawWorld(now: Stage, area = frame.main): void {
      // The inner call runs first, so the hands come over the finished set.
      drawViewRect(now, drawSetRect(now, area), area);
    }

    /** The world at half its size, spread softly over the whole frame. `k` 1 reaches 2.4 units of the overlay. */
    function blurPass(now: Stage, k: number): void {
      // The small picture has to be complete before the main frame is cleared and the picture is
      // spread over it.
      frame.feed(half, 0.5, (area) => drawWorld(now, area));
      frame.clear();
      frame.spread(half, (2.4 * k) / 5.4);
    }

    // ── What lies over it ──

    const show = (key: string, x: number, y: number, w: number, h: number, alpha = 1) =>
      frame.rect(x, y, w, h, { texture: T.get(key), blend: true, alpha });

    // Places are in overlay units, 960 by 540. A key with a colon carries a value, and its picture
    // depends on that value.
    function hud({ hud: record, noHud }: Stage): void {
      if (!record || noHud) return;
      const { map, stance, ammo, belt, cross, drop } = record;
      show(`map:${map}`, 2, 0, 132, 132);
      show('hudBattery', 12, 146, 42, 13);
      show(`stance:${stance}`, -8, 452, 96, 86);
      show('hudBars', 836, 446, 120, 30);
      show(`ammo:${ammo}`, 838, 480, 118, 56);
      if (belt) show('hudBelt', 120, 498, 130, 34);
      // Both crosshairs are centred on 480, 270: 472 + 8 and 458 + 22 across, 262 + 8 and 248 + 22
      // down. A new size needs a new corner.
      if (cross === 'dot') show('crossDot', 472, 262, 16, 16);
      if (cross === 'ticks') show('crossTicks', 458, 248, 44, 44);
      if (drop) show('drop', 906, 352, 22, 32);
    }

    function inventory({ t }: Stage): void {
      frame.overlay();
      frame.rect(0, 0, 960, 540, { flat: [0.08, 0.08, 0.08, 1] });
      frame.rect(0, 0, 960, 150, { texture: T.get('skyGrey') });
      frame.rect(-120, 60, 1200, 520, { texture: T.get('corrDark'), tint: [0.75, 0.82, 0.95] });
      frame.rect(560, 0, 420, 300, { texture: T.get('plasterGrey'), tint: [0.55, 0.55, 0.6] });
      frame.rect(0, 0, 960, 540, { flat: [0, 0, 0, 1], alpha: 0.3, blend: true });
      show('inventory', 0, 0, 960, 540);
      // Somebody in marketing has drawn this.
      if (t > 43.7) show('redArc', 356, 196, 272, 140, clamp((t - 43.7) * 5));
      // Three rounds a second, visible for the first 0.7 of each.
      if (t > 44.4 && (t * 3) % 1 < 0.7) show('alert', 838, 60, 76, 76);
    }

    /** Somebody is dressed, and turned about. */
    function invModel({ camera, actors, arrow, t }: Stage): void {
      const { eye, at, fov } = camera;
      frame.begin({ ...lightOf('invModel'), clear: [0.1, 0.12, 0.14] }, { eye, at, fov, near: 0.05, far: 50 });
      r.draw(quad, M4.chain(M4.translate(0, -1, -1.2), M4.scale(8, 6, 1)), { flat: [0.12, 0.15, 0.2, 1] });
      drawActors(actors, t);
      // The armour reads the poses that `drawActors` has just written, so it cannot come earlier.
      for (const { m } of actors) if (m) extras.drawArmour(m);
      frame.overlay();
      show('invFrame', 30, 0, 40, 540);
      show('invBars', 70, 200, 90, 340);
      // The armour card changes twice: at 0.8 and at 1.5 seconds after the turning starts.
      show(`armour:${t < moments.turns + 0.8 ? 1 : t < moments.turns + 1.5 ? 2 : 3}`, 612, 130, 294, 210);
      if (arrow) show('arrow', arrow.x, arrow.y, arrow.w, arrow.h);
    }

    function drawTitle({ title }: Stage): void {
      if (!title) return;
      const { w, h } = TITLES[title.name]!;
      // The title shrinks as it fades in, from 1.65 times its size at `k` 0 to 1.35 at `k` 1, and
      // stays centred on the frame. Its name must be in `TITLES`.
      const size = 1.35 + 0.3 * (1 - title.k);
      show(`title:${title.name}`, 480 - (w * size) / 2, 270 - (h * size) / 2, w * size, h * size, title.k);
    }

    function drawFrame(time: number): Stage {
      const now = stage(time);
      if (now.screen === 'rating') {
        frame.overlay();
        show('rating', 0, 0, 960, 540);
      } else if (now.screen === 'inventory') inventory(now);
      else if (now.screen === 'model') invModel(now);
      else {
        // The blurred way draws the world too, only into the half-size texture, so just one of the
        // two is needed. The display and the title come afterwards and stay sharp.
        if (now.blur > 0) blurPass(now, now.blur);
        else drawWorld(now);
        frame.overlay();
        hud(now);
        if (now.set === 'ctrlOut' && time < speedEnds) show(`fps:${rateAt(time)}`, 790, 8, 164, 123);
        drawTitle(now);
      }
      return now;
    }

    return {
      *warm() {
        const outfits = Object.keys(looks) as Outfit[];
        const work = [
          ...setNames.map((name) => () => setOf(name)),
          ...outfits.map((outfit) => () => personOf(outfit)),
          () => T.warm(),
          // What is drawn once does not falter later.
          ...shots.map(
            ({ start, end }) =>
              () =>
                drawFrame(start + (end - start) * 0.6),
          ),
        ];
        // Each piece of work is followed by a yield with the share done, so the caller can breathe
        // in between. The shots come last because they use the sets, people and textures made
        // before them; one from 10 to 15 is tried at 13.
        for (const [at, make] of work.entries()) {
          make();
          yield (at + 1) / work.length;
        }
      },
      render(time) {
        // Times outside the film show its first or last moment.
        const t = clamp(time, 0, duration);
        frame.clear();
        const { set, screen } = drawFrame(t);
        return { polys: frame.polys, shot: { scene: screen === 'world' ? set : screen } };
      },
    };
  },
};
