/*
 * Plays effects and music by name through one sound card, ignoring names without a recipe or
 * title. Effects with a position are weakened and panned relative to listener, which has to be
 * kept up to date from outside.
 */
import { hearing } from '#kits/games/hearing.ts';
import { createSoundCard } from '#kits/games/sound-card.ts';
import { rightOf, type Vec, vec } from '../rules/math.ts';
import { music, type Title } from './music.ts';
import { recipes, type SoundName } from './recipes.ts';

/**
 * Looks at own keys only, so an inherited name such as "toString" is not taken for a sound.
 */
export const hasSound = (name: string): name is SoundName => Object.hasOwn(recipes, name);
export const hasTitle = (name: string): name is Title => Object.hasOwn(music, name);
const natural = hearing.natural(0.09, 70.001);

/** All that is heard. The card waits by itself until somebody has clicked or pressed a key. */
export class Audio98 {
  readonly listener = { pos: vec(), yaw: 0 };
  readonly card = createSoundCard<SoundName, Title>({ sounds: recipes, music, hears: natural });

  setVolume(vol: number, musicVol: number): void {
    this.card.setVolumes({ effects: vol, music: musicVol * 0.8 });
  }

  /** How loud a place is heard, and from which side. */
  spatial(pos?: Vec): { gain: number; pan: number } {
    if (!pos) return { gain: 1, pan: 0 };
    const { listener } = this;
    const [x, y, z] = [pos.x - listener.pos.x, pos.y - listener.pos.y, pos.z - listener.pos.z];
    const d = Math.hypot(x, y, z);
    const right = rightOf(listener.yaw);
    // Very near sounds stay in the middle, which also avoids dividing by zero. A sound 3 to the
    // right and 4 ahead has d = 5, side 0.6 and pan 0.48.
    const side = d > 0.5 ? Math.max(-1, Math.min(1, (x * right.x + z * right.z) / d)) : 0;
    return { gain: natural.level(d), pan: side * 0.8 };
  }

  play(name: string, pos?: Vec, vol = 1): void {
    if (!hasSound(name)) return;
    const { gain, pan } = this.spatial(pos);
    if (vol * gain >= 0.01) this.card.play(name, { level: vol * gain, pan });
  }

  music(title?: string): void {
    this.card.music(title !== undefined && hasTitle(title) ? title : undefined);
  }
}
