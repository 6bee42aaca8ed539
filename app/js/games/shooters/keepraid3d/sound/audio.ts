import { createSoundCard } from '#kits/games/sound-card.ts';
import { beepsOf, strokesOf } from './effects.ts';
import { tunes } from './tunes.ts';

export interface SoundOptions {
  /** How effects sound: off, the machine's speaker, or a synthesiser card. */
  sfx: 'off' | 'pc' | 'adlib';
  /** Shots as if recorded. */
  digi: boolean;
  music: boolean;
  /** 0 to 10. */
  volSfx: number;
  volMusic: number;
}

/** The game's sound as its options want it. A machine without audio stays silent. */
export class Audio {
  readonly options: SoundOptions;
  trackName: string | undefined;
  readonly card = createSoundCard<never, string>({ sounds: {}, music: tunes });

  constructor(options: SoundOptions) {
    this.options = options;
    this.apply();
  }

  play(name: string, vol = 1, pan = 0): void {
    const { card, options } = this;
    const output = options.sfx === 'off' || vol <= 0.01 ? undefined : card.place({ level: vol, pan });
    if (!output) return;
    if (options.sfx === 'pc') card.beep(beepsOf(name), output);
    else card.strike(strokesOf(name, options.digi), output);
  }

  playMusic(name: string): void {
    this.trackName = tunes[name] ? name : undefined;
    this.apply();
  }

  stopMusic(): void {
    this.trackName = undefined;
    this.card.music();
  }

  /** After a change of the options: volumes, and whether music plays. */
  apply(): void {
    const { card, options } = this;
    card.setVolumes({ effects: 0.73 * (options.volSfx / 10), music: 0.61 * (options.volMusic / 10) });
    card.music(options.music ? this.trackName : undefined);
  }
}
