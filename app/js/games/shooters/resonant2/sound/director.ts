import type { Game } from '../rules/game.ts';
import { distXZ } from '../rules/math.ts';
import type { Audio98 } from './audio.ts';
import type { SoundName } from './recipes.ts';

const fights = [
  'fight',
  'fight2',
  'machine',
  'fight',
  'fight2',
  'fight',
  'machine',
  'fight2',
  'fight',
  'machine',
  'square',
  'fight2',
  'charged',
  'reactor',
];
/** What is heard behind everything, by chapter. */
const beds: readonly (SoundName | undefined)[] = [
  'hum',
  'night',
  'water',
  'wind',
  'wind',
  'night',
  'wind',
  'sea',
  undefined,
  'rain',
  'wind',
  'hum',
  'reactor',
  'reactor',
];

/** Chooses the music: the chapter's own, then that of a fight, and a silence when one thinks it is over. */
export class Director {
  /** What the chapter has asked for. */
  private title = '';
  private fight = 0;
  private silence = 0;
  private readonly audio: Audio98;

  constructor(audio: Audio98) {
    this.audio = audio;
  }

  ask(title: string): void {
    this.title = title;
    this.silence = 0;
  }

  begin(): void {
    this.title = '';
    this.fight = 0;
    this.silence = 0;
    this.audio.card.stopLoops();
  }

  step(game: Game, seconds: number): void {
    const { audio } = this;
    const { player } = game;
    const foes = game.npcs.filter(
      ({ alive, enemy, pos, tipped }) => alive && !tipped && enemy === player && distXZ(pos, player.pos) < 45,
    ).length;
    if (foes >= 2) this.fight = Math.min(9, this.fight + seconds * 3);
    else if (this.fight > 0) {
      this.fight -= seconds * (foes ? 0.4 : 1.6);
      // The recording of the neighbours, every time one thinks that it is over.
      if (this.fight <= 0) this.silence = 26;
    }
    this.silence = Math.max(0, this.silence - seconds);
    const isFighting = this.fight > 1.5;
    if (isFighting) this.silence = 0;
    audio.music(isFighting ? fights[game.chapter] : this.silence > 0 ? undefined : this.title || undefined);
    audio.card.loop('after_lunch', this.silence > 0 && !isFighting ? 0.9 : 0);
    const bed = beds[game.chapter];
    if (bed) audio.card.loop(bed, this.silence > 0 ? 0.08 : 0.22);
    const { vehicle } = player;
    audio.card.loop('engine', vehicle ? 0.3 + Math.min(0.5, Math.abs(vehicle.speed) * 0.025) : 0);
  }
}
