/*
 * Chooses what is heard at the moment: single sounds placed around the camera, background noises
 * at random intervals, music and the hero's footsteps. hum() and sound() are meant to be called
 * regularly and keep their own timers, while play() serves whoever has something to sound at once.
 */
import { DT, flat } from '../rules/base.ts';
import type { Actor } from '../rules/records.ts';
import { type MusicName, musicFor, type SoundName, STEP_EVERY, STEP_SOUND } from '../sound.ts';
import { FOES } from '../tables/foes.ts';
import type { UI } from '../ui.ts';

/** What is heard: music that follows what happens, steps, and the station by itself. */
export class Ears {
  private musicWant: MusicName = 'menu';
  private musicSince = 0;
  private stepT = 0;
  private nextHum = 12;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  play(name: SoundName, at?: Actor): void {
    // Without a source, outside the world or for the hero himself the sound has no direction.
    if (!at || this.ui.mode !== 'world' || at === this.ui.hero) return void this.ui.audio.play(name);
    const { hero } = this.ui;
    const { cam } = this.ui.scene;
    const distance = flat(at, hero);
    // The share of the offset along the camera's sideways axis: at yaw 0, an actor 3 off in x and
    // 4 in z at distance 5 gives 0.6. Very close by, the division would be unsteady, so it is 0.
    const side =
      distance > 0.5 ? ((at.x - hero.x) * Math.cos(cam.yaw) + (at.z - hero.z) * Math.sin(cam.yaw)) / distance : 0;
    this.ui.audio.play(name, { distance, side });
  }
  /** The station by itself: a train that thinks of leaving, a kettle, somebody's clock. */
  hum(): void {
    if (this.ui.time < this.nextHum) return;
    // The next one follows 14 to 36 later; zones without a list of their own use the common one.
    this.nextHum = this.ui.time + 14 + Math.random() * 22;
    const own = {
      base: ['train2', 'clock', 'kettle', 'dog'],
      supply: ['machine', 'robot', 'glass'],
      control: ['machine', 'hum', 'clock'],
    };
    const names = own[this.ui.world.state.zone as keyof typeof own] ?? ['hum', 'glass', 'egg', 'clock'];
    const name = names[Math.floor(Math.random() * names.length)];
    this.ui.audio.play(name as SoundName, { distance: 12 + Math.random() * 14, side: Math.random() * 2 - 1 });
  }
  sound(dt: number): void {
    const isBossy =
      this.ui.mode === 'world' && this.ui.world.foes().some(({ id, state }) => state === 'fight' && FOES[id]!.isBoss);
    const want = this.ui.mode === 'world' && !this.ui.ending ? musicFor(this.ui.world, isBossy) : 'menu';
    if (want !== this.musicWant) Object.assign(this, { musicWant: want, musicSince: this.ui.time });
    // Tense music starts at once but gives way to calm only once the new wish has stood for more
    // than 5. If the fight flares up again before that, the music does not break off.
    const isCalming = ['crises', 'boss'].includes(this.ui.audio.playing ?? '') && !['crises', 'boss'].includes(want);
    if (this.ui.audio.playing !== want && (!isCalming || this.ui.time - this.musicSince > 5)) this.ui.audio.music(want);
    if (this.ui.mode !== 'world') return;
    const { hero } = this.ui;
    const before = this.ui.scene.before(hero.uid);
    const speed = before ? Math.hypot(hero.x - before.x, hero.z - before.z) / DT : 0;
    // Standing, falling or being dead resets the timer, so the first step is heard only after a
    // full STEP_EVERY of walking.
    if (hero.dead || hero.ghost || !hero.ground || speed < 0.5) this.stepT = 0;
    else if ((this.stepT += dt) >= STEP_EVERY && this.ui.audio.context) {
      this.stepT = 0;
      const { dur, vol, from, to } = STEP_SOUND;
      this.ui.audio.strike([{ noise: true, f: from, to, dur, vol, r: 0.03 }]);
    }
  }
}
