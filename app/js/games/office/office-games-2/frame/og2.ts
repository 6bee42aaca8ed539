// The core of the second disc of office games. How to add a game:
//   mix/entry.ts      exports `entry: GameEntry`; found by its name, loaded with the desktop, so keep it small
//   mix/engine.ts     the rules as a class `Og2MixEngine`: no page, no drawing, chance through `random`
//                     and `round`: which of its fields, as plain values, outlive window and page
//   mix/mix-app.ts    `class MixApp extends OfficeGame` of `frame/office-game.ts`: drawing, keys, playing moves back
//   mix/picture.ts    exports `drawIcon(context, width, height)`: the game's picture in the launcher
//   mix/mix.test.ts   one seeded game played to its end, and what is worth a row
// Texts: the status bar speaks Russian in both languages of the machine; messages and help are written in both.

import { tone } from '#lib/voice.ts';
import { soundSys } from '#shell/sound.ts';
import type { TextPair } from '#shell/texts.ts';
import { type WindowOptions, type WindowRecord, winManager } from '#shell/windows.ts';
import { bossMarkup, isBossShown, switchBoss } from './boss.ts';
import { bestScore, onBestScore, submitScore } from './scores.ts';

/** What a game's folder tells of it. */
export interface GameEntry {
  /** The name under which its best score is kept; its window and its program are `og2_` and this. */
  id: GameId;
  title: TextPair;
  /** Its file on the disc. */
  file: string;
  /** One or two sentences for the launcher. */
  about: TextPair;
  /** The controls, one a line: `'← →  лоток'`. */
  keys: readonly TextPair[];
  open(): unknown;
}

/** The disc's games in the order of the launcher, with the titles that stand before a folder brings the game. */
const announced = {
  cable3d: 'Кабель 3D',
  archive: 'Архив',
  lift: 'Лифт',
  range: 'Тир',
  mix: 'Микс',
  five: 'Пятёрка',
  stack: 'Стопка',
  rally: 'Ралли',
} as const;
export type GameId = keyof typeof announced;

/** An entry of the game list; without `open`, the disc does not carry the game yet. */
export interface GameListEntry {
  appId: string;
  title: string;
  open?: () => unknown;
  entry?: GameEntry;
}

const games: GameListEntry[] = Object.entries(announced).map(([id, title]) => ({ appId: `og2_${id}`, title }));

export function addGame(entry: GameEntry): void {
  const listed = games.find(({ appId }) => appId === `og2_${entry.id}`);
  if (listed) Object.assign(listed, { title: entry.title[0], open: entry.open, entry });
}

function openApp(app: string): unknown {
  if (app === 'og2_launcher') return window.appOg2Launcher?.open?.();
  const game = games.find(({ appId }) => appId === app);
  if (!game) return undefined;
  if (game.open) return game.open();
  const message = 'Эта игра ещё не установлена с диска. Она появится в одном из следующих выпусков сборника.';
  return winManager.openDialog({ title: game.title, icon: 'info', message });
}

interface Og2WindowOptions extends Pick<WindowOptions, 'id' | 'title' | 'width' | 'height' | 'onClose'> {
  content?: string;
}

function createWindow(options: Og2WindowOptions): WindowRecord {
  const created = winManager.createWindow({
    content: '',
    ...options,
    icon: 'game-manager',
    resizable: false,
    maximizable: false,
  });
  created.body.classList.add('og2-body');
  return created;
}

/** One tone at once. Richer sounds go to `soundSys.play` with the notes and noises of `lib/voice`. */
function beep(frequency: number, duration: number, wave: OscillatorType, level = 0.05): void {
  soundSys.play([tone(wave, frequency, level, duration)]);
}

export const Og2 = {
  games,
  openApp,
  createWindow,
  submitScore,
  bestScore,
  onBestScore,
  beep,
  isBossShown,
  switchBoss,
  bossMarkup,
};

declare global {
  interface Window {
    Og2: typeof Og2;
  }
}
