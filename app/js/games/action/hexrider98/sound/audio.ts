import { heardBy, hearing } from '#kits/games/hearing.ts';
import { createSoundCard, type Music, type SoundCard } from '#kits/games/sound-card.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { recordAside } from '#lib/music/record.ts';
import { effects, type SoundName } from './effects.ts';
import { note } from './filters.ts';
import { PlaceMusic, places, tunes } from './music.ts';
import { scoreOf, singing } from './refrains.ts';

/** Down to the floor, as the door should have gone: e, d, c, a. */
const refrain = [329.6, 293.7, 261.6, 220] as const;
const pitches: Readonly<Record<string, number>> = {
  tarven: 150,
  hand: 62,
  vesta: 270,
  crow: 520,
  choir: 210,
  sheaf: 70,
};

interface Listener {
  x: number;
  z: number;
  yaw: number;
}

/** Everything that is heard. The rules name sounds and music, and know no more of it. */
export class Audio {
  readonly card: SoundCard<SoundName, string>;
  private readonly music_: Record<string, Music>;
  private readonly places: Record<string, PlaceMusic> = {};
  private readonly life: Lifetime;
  private place: PlaceMusic | undefined;
  private boss: string | undefined;
  private isAsked = false;

  constructor(life: Lifetime, volumes: { effects: number; music: number }) {
    this.life = life;
    for (const [name, tune] of Object.entries(places)) this.places[name] = new PlaceMusic(tune);
    this.music_ = { ...tunes, ...this.places };
    this.card = createSoundCard({ sounds: effects, music: this.music_, hears: hearing.natural(0.07, 45), volumes });
    life.onEnd(() => this.card.destroy());
  }

  sfx(name: string, listener: Listener | undefined, x?: number, z?: number, level = 1): void {
    if (!(name in effects)) return;
    const where = listener && x !== undefined ? heardBy(listener, x, z) : {};
    this.card.play(name as SoundName, { ...where, level, pitch: 0.94 + Math.random() * 0.12 });
  }

  /** `menu`, `results`, `none`, the name of a place, or what the rules say of it: `explore`, `battle`, `boss`. */
  music(id: string): void {
    if (id === 'none') this.card.music();
    else if (id === 'battle' || id === 'explore') this.place?.heat(id === 'battle');
    else if (id !== 'boss') {
      this.place?.heat(false);
      this.place = this.places[id];
      this.card.music(id in this.music_ ? id : 'vineyard');
    }
  }

  /** The choir's answer: a tone for each syllable, down the refrain that everybody here knows. */
  answer(choir: string): void {
    const output = this.card.output;
    if (!output) return;
    const now = output.context.currentTime + 0.4;
    for (const [at] of choir.split('-').entries())
      for (const [part, up] of [0, 4, 7].entries())
        note(
          output,
          now + at * 0.12,
          refrain[at % refrain.length]! * 2 ** (up / 12),
          0.26,
          part ? 'triangle' : 'sawtooth',
          0.035,
          1800,
        );
  }

  /** Words that nobody understands, in somebody's own pitch. */
  speak(who: string, seconds: number): void {
    const output = this.card.output;
    if (!output) return;
    const now = output.context.currentTime;
    const pitch = pitches[who] ?? 150 + ((who.length * 47) % 120);
    for (let at = 0; at < seconds * 0.62; at += 0.11 + Math.random() * 0.07) {
      const tone = pitch * (0.88 + Math.random() * 0.4);
      note(output, now + at, tone, 0.1, 'sawtooth', 0.05, 500 + Math.random() * 900);
    }
  }

  /** After a boss's silence, the place plays again. */
  goOn(id: string): void {
    this.boss = undefined;
    this.music(id);
  }

  /** His tune plays at once; as soon as his refrain has been sung aside, it is heard instead. */
  meet(boss: string): void {
    this.boss = boss;
    this.card.music(boss in this.music_ ? boss : 'pyrrak');
  }

  /** Lets the refrain of whoever waits in this mission be sung before he is met. */
  async prepare(boss: string | undefined): Promise<void> {
    if (!boss || !singing.includes(boss) || this.isAsked || this.music_[boss] instanceof AudioBuffer) return;
    this.isAsked = true;
    try {
      this.music_[boss] = await recordAside({ score: scoreOf(boss), sampleRate: 32_000 }, { signal: this.life.signal });
      if (this.boss === boss && !this.life.ended) {
        this.card.music();
        this.card.music(boss);
      }
    } catch (error) {
      console.warn('A refrain could not be sung', error); // His tune is played without words.
    }
    this.isAsked = false;
  }
}
