import { type Builder, FLAG } from './builder.ts';
import { places as P } from './layout.ts';
import { makeRandom } from './maths.ts';
import * as prop from './props.ts';
import type { Terrain } from './terrain.ts';

export type BuildPlace = (b: Builder, terrain: Terrain) => void;

/** Each place of the map, drawn in the frame of its anchor. */
export const PLACES: Record<string, BuildPlace> = {
  start(b, terrain) {
    const { x, y } = P.start!;
    b.at(x, y, terrain.heightAt(x, y), 0, () => {
      prop.carWreck(b, 6, 5, 0, 0.7);
      prop.signpost(b, -6, 3, 0, Math.PI / 2 + 0.2);
      b.marker('player_start', -1, -2, 0, Math.PI + 0.2);
    });
    b.at(846, 646, terrain.heightAt(846, 646), 0.15, () => {
      prop.vehicle(b, 'bus', 0, 0, -0.25, 0, 'rust');
      b.marker('tutorial_bus', 0, 0, 0);
    });
  },

  stoyanka(b) {
    b.at(P.stoyanka!.x, P.stoyanka!.y, 1.4, 0, () => {
      b.box(0, 25.6, -3, 50, 1.4, 3, 'concrete', { mat: 'concrete' });
      for (let k = -4; k <= 4; k++) b.cylinder(k * 5.5, 26.4, -0.1, 0.18, 0.5, 'rust', { sides: 6 });
      prop.container(b, -12, 2.6, 0, 0, 'rust');
      prop.container(b, -12, 5.1, 0, 0, 'corrugated');
      prop.container(b, 10, -6, 0, 0.3, 'corrugated');
      b.box(-8, 9, 0.05, 3, 2, 0.08, 'rust', { yaw: 0.5 });
      b.marker('stoyanka_case', -14, 6.1, 0.1);
      prop.crate(b, 6, 2, 0, 1, 0.2);
      prop.crate(b, 7.2, 1.6, 0, 0.8, 0.7);
      prop.barrel(b, 5, 3.4, 0);
      prop.vehicle(b, 'uaz', 14, 8, 0, 1.1);
      b.marker('camp_stoyanka', 0, -4, 0);
    });
  },

  oakpine(b, terrain) {
    const { x, y } = P.oakpine!;
    const ground = terrain.heightAt(x, y);
    b.at(x, y, ground, 0, () => {
      const random = makeRandom(91);
      b.cylinder(0, 0, -0.5, 1.15, 8, 'bark', { r2: 0.8, sides: 10, mat: 'wood', isBare: true });
      for (let k = 0; k < 9; k++) {
        const angle = (k / 9) * 2 * Math.PI + random() * 0.3;
        const reach = 10 + 3 * random();
        const knee = 9.5 + 1.2 * random();
        const point = (turn: number, r: number, z: number) => [r * Math.cos(turn), r * Math.sin(turn), z] as const;
        const tip = point(angle + 0.25, reach, 0);
        const foot = terrain.heightAt(x + tip[0], y + tip[1]) - ground;
        b.beam([0, 0, 7.4], point(angle, 0.55 * reach, knee), 0.7, 'bark');
        b.beam(point(angle, 0.55 * reach, 9.5), [tip[0], tip[1], foot + 0.2], 0.5, 'bark');
        b.collider(tip[0], tip[1], foot, 0.6, 0.6, 2.4, 0, 'wood', false);
      }
      b.marker('oakpine', 0, -6, 0);
    });
  },

  tavrovsk(b) {
    b.at(P.tavrovsk!.x, P.tavrovsk!.y, 1.3, 0, () => {
      prop.cabin(b, 0, -10, 0, 0, { name: 'Контора', bunks: false });
      prop.table(b, 0, -9.4, 0.06);
      b.lamp(0, -10, 2.4);
      b.marker('trader', 0, -8.6, 0.06, -Math.PI / 2);
      b.marker('outside_door', 0, -13.5, 0, -Math.PI / 2);
    });
  },
};

export function* buildPlaces(b: Builder, terrain: Terrain): Generator<number> {
  const all = Object.values(PLACES);
  for (const [at, build] of all.entries()) {
    build(b, terrain);
    yield (at + 1) / all.length;
  }
}
export { FLAG };
