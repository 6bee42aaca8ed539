/*
 * Passes the game's sound requests to one shared sound card built from the effect and theme
 * tables. Theme names arrive as loose strings and are checked here before they reach the card,
 * while effect names are checked by the compiler. Volumes are set once in the constructor, right
 * after the card exists, and again whenever settings change.
 */
import { createSoundCard, type SoundCard } from '#kits/games/sound-card.ts';
import { SOUNDS, type SoundName } from './sounds.ts';
import { THEMES, type ThemeName } from './themes.ts';

export interface VolumeSettings {
  /** 0 to 10. */
  sound: number;
  music: number;
}

/**
 * Object.hasOwn looks only at the table's own keys, so a string such as 'toString' is refused,
 * which the in operator would let through.
 */
export const isTheme = (name: string | null | undefined): name is ThemeName =>
  typeof name === 'string' && Object.hasOwn(THEMES, name);

/** Everything that is heard. Music that was asked for begins as soon as the machine may sound. */
export class Sound {
  readonly card: SoundCard<SoundName, ThemeName>;

  constructor(settings: VolumeSettings) {
    this.card = createSoundCard<SoundName, ThemeName>({ sounds: SOUNDS, music: THEMES, apart: 0.05 });
    this.setVolumes(settings);
  }

  get context(): AudioContext | undefined {
    return this.card.context;
  }

  /**
   * A null, missing or unknown name reaches the card as undefined instead of raising an error, so
   * a misspelt theme gives no warning.
   */
  play(theme: string | null | undefined): void {
    this.card.music(isTheme(theme) ? theme : undefined);
  }

  sfx(name: SoundName, level = 1, side = 0): void {
    this.card.play(name, { level, pan: side });
  }

  /**
   * Turns the 0 to 10 scale into fractions and holds music a fifth lower: with both at 10, effects
   * get 1 and music 0.8; music at 5 gives 0.4.
   */
  setVolumes({ sound, music }: VolumeSettings): void {
    this.card.setVolumes({ effects: sound / 10, music: (music / 10) * 0.8 });
  }
}
