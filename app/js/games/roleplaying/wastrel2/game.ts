import { type Host, Stage } from '#kits/games/stage.ts';
import { WastrelAudio } from './audio.ts';
import { WastrelCharacter } from './rules/character.ts';
import { WastrelCombat } from './rules/combat.ts';
import { ITEMS_DB } from './rules/items.ts';
import { TARGEX_TARGETS } from './rules/targets.ts';
import { WastrelTemple } from './rules/temple.ts';
import { words } from './rules/words.ts';
import { WastrelUI } from './ui.ts';
import { WastrelEngine } from './view/engine.ts';
import { forgetPortraits } from './view/portraits.ts';

/** Ties the game's objects together. The desktop's mixer reaches its sound through `audio`. */
export class AppWastrel2 {
  readonly audio = new WastrelAudio();
  /** How the desktop opens its window; on a page of its own there is none. */
  open?: () => unknown;
  char?: WastrelCharacter;
  temple?: WastrelTemple;
  combat?: WastrelCombat;
  engine?: WastrelEngine;
  ui?: WastrelUI;

  private stage?: Stage;

  initGame(root: HTMLElement, host?: Host): void {
    this.destroy();
    const stage = (this.stage = new Stage(root, { className: 'wastrel2', words, hasView: false }, host));
    const { life } = stage;
    const { audio } = this;
    const log = (message: string) => this.ui?.log(message);
    // What is due while the game rests waits until it goes on.
    const later = (milliseconds: number, act: () => void): void => {
      life.after(milliseconds, () => {
        if (stage.isActive && !this.ui?.isPaused) act();
        else later(200, act);
      });
    };

    audio.enabled = !window.soundSys?.muted;
    life.onEnd(() => audio.destroy());
    life.onEnd(forgetPortraits);
    this.char = new WastrelCharacter();
    this.temple = new WastrelTemple(this.char, audio, log);
    this.combat = new WastrelCombat(this.char, this.temple, audio, log, later);
    this.engine = window.wastrelEngine = new WastrelEngine(this.char, this.temple, stage);
    this.ui = window.wastrelUI = new WastrelUI(this.char, this.temple, this.combat, audio, this.engine, stage);
    life.onEnd(() => {
      this.ui?.destroy();
      window.wastrelEngine = window.wastrelUI = undefined;
    });
  }

  destroy(): void {
    this.stage?.destroy();
  }
}

/** Keeps what the desktop has already put there. */
export const appWastrel2: AppWastrel2 = Object.assign(new AppWastrel2(), window.appWastrel2);

/** The game as a window of the desktop starts and ends it. */
export class WindowGame {
  constructor(root: HTMLElement, host: Host) {
    appWastrel2.initGame(root, host);
  }
  destroy(): void {
    appWastrel2.destroy();
  }
  /** For the report of a problem. */
  reportState(): unknown {
    const { char, temple, combat, ui } = appWastrel2;
    if (!char || !temple) return undefined;
    const { enemies, traps, doors, containers } = temple;
    return { char, enemies, traps, doors, containers, inCombat: combat?.inCombat, logs: ui?.logs };
  }
}

declare global {
  interface Window {
    AppWastrel2: typeof AppWastrel2;
    WastrelCharacter: typeof WastrelCharacter;
    WastrelTemple: typeof WastrelTemple;
    WastrelEngine: typeof WastrelEngine;
    TARGEX_TARGETS: typeof TARGEX_TARGETS;
    ITEMS_DB: typeof ITEMS_DB;
    wastrelUI: WastrelUI | undefined;
    wastrelEngine: WastrelEngine | undefined;
  }
}
Object.assign(window, {
  AppWastrel2,
  WastrelCharacter,
  WastrelTemple,
  WastrelEngine,
  TARGEX_TARGETS,
  ITEMS_DB,
  appWastrel2,
});
