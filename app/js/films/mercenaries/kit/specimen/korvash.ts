// The trooper with his weapons, a picture for each second:
//   node tools/film.mjs app/js/films/mercenaries/kit/specimen/korvash.ts sheet.png --every 1
import type { Film } from '#kits/films/film-player.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { recoloured } from '../body.ts';
import { GlimmetPose } from '../cast-pose.ts';
import { VossikFx } from '../fx.ts';
import { VossikKorvash as hero } from '../heroes/korvash.ts';
import { tarqColours } from '../korvash-measures.ts';
import { gripHand, KorvashProps, WEAPON, type WeaponKind } from '../korvash-props.ts';
import { body, cam, freeHand, headPos, heroState } from '../stage.ts';
import type { Env, HeroFace, PoseRecord } from '../types.ts';

/**
 * The background is much lighter than a dark studio, so the outline of dark gear stays visible
 * against it.
 */
const env: Env = {
  key: { dir: [-0.5, -0.6, -0.75], col: [1.05, 0.95, 0.82] },
  ambTop: [0.42, 0.46, 0.55],
  ambBot: [0.34, 0.28, 0.24],
  clear: [0.42, 0.46, 0.48],
};

interface Scene {
  pose: PoseRecord;
  face?: HeroFace;
  /**
   * Place and turns are measured from the chest, so a weapon follows when the body leans.
   */
  weapon?: { kind: WeaponKind; at: readonly [number, number, number]; rot?: readonly [number, number, number] };
  camera: 'above' | 'whole' | 'back' | 'face' | 'below' | 'side';
  blue?: boolean;
}
/**
 * Pelvis and height are both 0.97, which puts the floor at 0. Whoever overrides one of them
 * through `more` has to override the other as well, or the feet leave the floor.
 */
const stand = (more: Partial<Parameters<typeof body>[0]> = {}) =>
  body({ p: [0, 0.97, 0], spread: -0.05, height: 0.97, ...more });
const shoulder = { kind: 'launcher', at: [-0.235, 0.5, 0.1] } as const;
/**
 * One picture for each second, in this order. The running pose gets a new pelvis of its own, which
 * replaces the one that came with the stride.
 */
const scenes: readonly Scene[] = [
  { pose: stand(), camera: 'whole' },
  { pose: stand(), camera: 'back', blue: true },
  { pose: stand({ sp: [0.05, 0, 0] }), weapon: shoulder, camera: 'whole' },
  { pose: stand(), weapon: { kind: 'shotgun', at: [-0.09, 0.2, 0.36] }, camera: 'whole', blue: true },
  { pose: stand(), face: { jaw: 1, wide: 0.5, sneer: 0.4, browDown: 1 }, camera: 'face' },
  { pose: stand(), face: { frown: 0.8, browDown: 0.7 }, camera: 'below' },
  { pose: stand({ nk: [0.5, 0, 0.3] }), face: { smile: 1 }, camera: 'side' },
  { pose: { ...GlimmetPose.run('korvash', 0, 0, 0.4, 0.1), p: [0, 0.93, 0] }, camera: 'whole' },
  { pose: body({ p: [0, 0.5, 0], sit: true }), camera: 'above' },
  { pose: GlimmetPose.crouch('korvash', 0, 0, 0.9), camera: 'whole' },
  { pose: GlimmetPose.airborne('korvash', [0, 1, 0], [0.2, 1, 0.2], [0.5, 0, 1]), camera: 'whole' },
];

export const film: Film = {
  duration: scenes.length,
  create(r) {
    const fx = VossikFx.create(r);
    // Both teams' parts are built before the first picture, so a scene merely picks one of them.
    const parts = { red: hero.build(r), blue: recoloured(hero, r, tarqColours) };
    const weapons = KorvashProps.build(r);
    return {
      render(t) {
        const { pose, face = {}, weapon, camera, blue } = scenes[Math.min(scenes.length - 1, Math.floor(t))]!;
        // A first solve, for the chest alone: the weapon hangs on it, and the hands can't be
        // placed before the weapon is. The copy keeps the scene's own record out of the solver, as
        // scenes are used again for every picture.
        const chest = hero.solve({ ...pose }).chest;
        const [x, y, z] = weapon?.at ?? [0, 0, 0];
        const [rx, ry, rz] = weapon?.rot ?? [0, 0.04, 0];
        // Turns about the weapon's own origin first and moves it to its place on the chest last. A
        // weapon without `rot` still gets a slight yaw of 0.04.
        const M = M4.chain(chest, M4.translate(x, y, z), M4.rotY(ry), M4.rotX(rx), M4.rotZ(rz));
        // The second solve, now with hands. Armed, they reach for the grips of the weapon at M;
        // otherwise they hang at either side of the chest. This counts on the arms leaving the
        // chest where the first solve put it.
        const state = heroState(
          hero,
          pose,
          weapon
            ? { L: gripHand(weapon.kind, 'L', M), R: gripHand(weapon.kind, 'R', M) }
            : { L: freeHand(M4.point(chest, [0.37, -0.19, 0.08])), R: freeHand(M4.point(chest, [-0.37, -0.19, 0.08])) },
        );
        const h = headPos(state);
        // All six are worked out for every picture and one is taken. Three follow the solved head,
        // so they still frame the face when the neck or the pose moves it.
        const cameras = {
          whole: cam([1.1, 1.3, 3.4], [0, 1.02, 0], 34),
          above: cam([0.9, 1.5, 1.3], [0, 0.5, 0.2], 44),
          back: cam([1.4, 1.5, -3.3], [0, 1.02, 0], 34),
          face: cam([h[0] + 0.25, h[1] - 0.05, h[2] + 0.9], [h[0], h[1] - 0.02, h[2]], 28),
          below: cam([h[0] - 0.2, h[1] - 0.32, h[2] + 0.72], h, 32),
          side: cam([h[0] + 0.85, h[1] - 0.1, h[2] + 0.4], h, 34),
        };
        fx.begin(env, cameras[camera]);
        hero.draw(fx, blue ? parts.blue : parts.red, { m: state.m, hands: state.hands, face });
        // Drawn with the very matrix the hands were fitted to; any other would pull the weapon out
        // of his grip.
        if (weapon) fx.draw(weapons[weapon.kind], M, WEAPON);
        return { polys: fx.polys };
      },
    };
  },
};
