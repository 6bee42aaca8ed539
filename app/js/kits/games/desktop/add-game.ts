import { type CatalogueEntry, registerGame } from '#shell/catalogue.ts';
import { addIcons, type IconArt } from '#shell/icons.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import type { TextPair } from '#shell/texts.ts';
import { type GameClass, openGameWindow } from './game-window.ts';

type Size = readonly [width: number, height: number];

interface GameEntry extends Omit<CatalogueEntry, 'icon' | 'launch'> {
  /** The name of its folder, from which all other names follow. */
  id: string;
  title: string;
  icon: IconArt;
  genre: TextPair;
  about: TextPair;
  /** Captions of its photographs in the store. */
  shots: readonly TextPair[];
  sizeKB: number;
  /** Of the picture, without the window's frame; a function when it follows the size of the screen. */
  size: Size | (() => Size);
  smallest?: Size;
  /** Where its window opens; left out, where there is room. */
  place?: readonly [x: number, y: number];
  /** Its id in the catalogue, and so its window's, where that is not the folder's name. */
  listedAs?: string;
  /** The name in all that it stores, where that is not its id. */
  storedAs?: string;
  /** On its own page the game stands in the frame of a window, whose bar tells the title, or something else. */
  page?: 'framed' | { bar?: string; widest?: number; highest?: number };
  /** `async () => (await import('./ui.ts')).UI`: loaded when somebody opens the game. */
  load(): Promise<GameClass>;
}

const frame = { across: 8, down: 27 };
const nameOnPage = (id: string) => `app${id.charAt(0).toUpperCase()}${id.slice(1)}`;

/**
 * Tells the machine of a game. `lanewar98` gets the window `app_lanewar98`, the installer LANEWAR98_SETUP.EXE, the
 * program LANEWAR98.EXE in a folder of the game's title, `window.appLanewar98.open()`, and owns everything stored under
 * `orvane_lanewar98_` and in the database `orvane_lanewar98`.
 */
export function addGame(game: GameEntry): void {
  const { id, icon, size, smallest = [320, 240], place, storedAs = id, listedAs = id, page, load, ...entry } = game;
  const { title } = entry;
  const open = () => {
    const [width, height] = typeof size === 'function' ? size() : size;
    return openGameWindow({
      id: listedAs,
      title,
      icon: id,
      width: width + frame.across,
      height: height + frame.down,
      minWidth: smallest[0] + frame.across,
      minHeight: smallest[1] + frame.down,
      x: place?.[0],
      y: place?.[1],
      load,
    });
  };
  const file = id.toUpperCase();
  Object.assign(window, { [nameOnPage(id)]: { open } });
  addIcons({ [id]: icon });
  registerSavedKeys(`game_${id}`, {
    title: [title, title],
    prefixes: [`orvane_${storedAs}_`],
    databases: [`orvane_${storedAs}`],
  });
  registerGame({
    icon: id,
    setupExe: `${file}_SETUP.EXE`,
    targetExe: `${file}.EXE`,
    folder: title.replace(/[^\w .-]/g, ''),
    gantry: true,
    launch: open,
    ...entry,
    id: listedAs,
  });
}
