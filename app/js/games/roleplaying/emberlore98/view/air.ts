import type { Game } from '../rules/game.ts';
import type { Creature, Layout } from '../rules/types.ts';
import type { Theme } from '../tables/themes.ts';
import type { Brush, Mesh } from './brush.ts';
import type { P3 } from './geo.ts';
import type { Lamp } from './light.ts';
import { Particles } from './particles.ts';

/** Sparks, smoke, rain and whatever else flies about. */
export class Air {
  readonly particles = new Particles();
  private readonly cards = new Float32Array(700 * 66);
  private readonly dynamic: Mesh;
  private readonly brush: Brush;

  constructor(brush: Brush) {
    this.brush = brush;
    const { gl } = brush;
    const buf = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, buf);
    gl.bufferData(gl.ARRAY_BUFFER, this.cards.byteLength, gl.DYNAMIC_DRAW);
    this.dynamic = { buf, vao: brush.layout(buf), count: 0 };
  }

  /** Fires throw sparks, and the air of each place has something in it. */
  breathe(
    { leader }: Game,
    dt: number,
    { L, lamps, theme }: { L: Layout; lamps: readonly Lamp[]; theme: Theme },
  ): void {
    if (!leader) return;
    this.fires(leader, dt, L, lamps);
    if (theme.air) this.weather(leader, dt, theme.air);
  }

  private fires(leader: Creature, dt: number, L: Layout, lamps: readonly Lamp[]): void {
    const r = Math.random;
    for (const lamp of lamps) {
      if (!lamp.fire || Math.hypot(lamp.x - leader.x, lamp.z - leader.z) > 18 || r() > dt * 5) continue;
      const y = L.nav.heightAt(lamp.x, lamp.z) + lamp.y;
      this.particles.burst(lamp.x, y + 0.2, lamp.z, 1, {
        speed: 0.35,
        up: 2.4,
        life: 1.5,
        size: 0.05,
        col: [1, 0.6, 0.25],
      });
      if (r() < 0.4)
        this.particles.burst(lamp.x, y + 0.5, lamp.z, 1, {
          speed: 0.25,
          up: 2.2,
          life: 2.4,
          size: 0.3,
          grow: 0.35,
          col: [0.24, 0.22, 0.22],
          tex: 'smoke',
          add: false,
        });
    }
  }

  private weather(leader: Creature, dt: number, air: NonNullable<Theme['air']>): void {
    const r = Math.random;
    const count = { rain: 90, snow: 26, fireflies: 3, ash: 9, motes: 5, leaves: 2.4 }[air] * dt;
    for (let left = count; left > 0 && r() < left; left--) {
      const [x, z] = [leader.x + (r() - 0.5) * 24, leader.z + (r() - 0.5) * 24];
      const y = leader.y;
      const drop = { x, z, vx: 0, vz: 0, life: 0, grow: 0, grav: 0, drag: 0, tex: 'glow', add: true };
      if (air === 'rain')
        this.particles.emit({ ...drop, y: y + 9, vy: -15, vx: 1.5, max: 0.62, size: 0.05, col: [0.5, 0.58, 0.68] });
      else if (air === 'snow')
        this.particles.emit({ ...drop, y: y + 7, vy: -1.3, vx: 0.4, max: 5, size: 0.07, col: [1, 1, 1] });
      else if (air === 'ash')
        this.particles.emit({
          ...drop,
          y: y + r() * 4,
          vy: 0.35,
          vx: 0.4,
          max: 4,
          size: 0.05,
          col: r() < 0.4 ? [1, 0.5, 0.2] : [0.4, 0.38, 0.38],
        });
      else if (air === 'leaves')
        this.particles.emit({
          ...drop,
          y: y + 5,
          vy: -0.8,
          vx: 0.6,
          vz: r() - 0.5,
          max: 6,
          size: 0.11,
          col: [0.9, 0.5, 0.16],
          tex: 'leather',
          add: false,
        });
      else
        this.particles.emit({
          ...drop,
          y: y + 0.4 + r() * 2.4,
          vy: 0.08,
          vx: (r() - 0.5) * 0.5,
          vz: (r() - 0.5) * 0.5,
          max: 4,
          size: air === 'motes' ? 0.035 : 0.08,
          col: air === 'motes' ? [0.6, 0.5, 0.34] : [0.6, 1, 0.4],
        });
    }
  }

  draw(camR: P3, camU: P3): void {
    const { gl, main } = this.brush;
    gl.enable(gl.BLEND);
    gl.depthMask(false);
    gl.uniform1f(main.u.uFog!, 1e6);
    for (const [tex, add] of [
      ['smoke', false],
      ['glow', true],
      ['spark', true],
      ['leather', false],
    ] as const) {
      const count = this.particles.cards(tex, add, camR, camU, this.cards);
      if (count === 0) continue;
      gl.blendFunc(add ? gl.ONE : gl.SRC_ALPHA, add ? gl.ONE : gl.ONE_MINUS_SRC_ALPHA);
      gl.bindBuffer(gl.ARRAY_BUFFER, this.dynamic.buf);
      gl.bufferSubData(gl.ARRAY_BUFFER, 0, this.cards, 0, count * 11);
      this.brush.drawMesh({ ...this.dynamic, count }, tex);
    }
    gl.depthMask(true);
    gl.disable(gl.BLEND);
  }
}
