import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import type { Panels } from '#kits/games/panels.ts';
import { createSaves, type LargeSaves } from '#kits/games/saves.ts';
import type { Stage } from '#kits/games/stage.ts';
import type { Game } from '../rules/game.ts';
import { isSavedGame, loadGame, type SavedGame, saveGame } from '../rules/saved.ts';
import type { Hero } from '../rules/types.ts';
import { CLASSES } from '../tables/classes.ts';

interface Host {
  readonly stage: Stage;
  readonly panels: Panels;
  readonly game: Game | null;
  play(game: Game): void;
  say(text: string): void;
}

const nameOf = ({ name, cls, level }: Pick<Hero, 'name' | 'cls' | 'level'>) =>
  `${name} — ${CLASSES[cls].name}, ур. ${level}`;

/** There used to be one game only, in web storage, which has no room for a second. */
async function adoptOld(saves: LargeSaves<SavedGame>): Promise<void> {
  await saves.ready;
  const small = createSaves<SavedGame>('duskmire', { store: 'web', slots: 1, check: isSavedGame });
  const data = small.load(0);
  const free = ['auto', ...Array(saves.slots).keys()].find((slot) => saves.list.every((save) => save.slot !== slot));
  if (data && free !== undefined && (await saves.save(free, nameOf(data.hero), data))) small.remove(0);
}

/** The games that were begun: where one is, what one has kept oneself, and those before. */
export class Keeping {
  readonly bookmark: Bookmark<SavedGame>;
  /** What there is to go on with is known. */
  readonly ready: Promise<void>;
  private readonly saves = createSaves<SavedGame>('duskmire', { check: isSavedGame });
  private readonly host: Host;

  constructor(host: Host) {
    this.host = host;
    host.stage.life.onEnd(() => void this.saves.close()); // After the bookmark has written: the last begun ends first.
    this.bookmark = new Bookmark(host.stage, {
      saves: this.saves,
      panels: host.panels,
      here: () => this.here(),
      open: (saved) => host.play(loadGame(saved)),
    });
    this.ready = adoptOld(this.saves);
  }

  /** The dead are not kept. */
  private here(): Place<SavedGame> | undefined {
    const { game, stage } = this.host;
    if (!game || game.hero.dead) return undefined;
    return { data: saveGame(game), name: nameOf(game.hero), picture: stage.snap() };
  }

  /** Who goes on, as the title tells. */
  get latest(): string {
    const waiting = this.bookmark.waiting('auto');
    return waiting ? nameOf(waiting.hero) : (this.saves.newest?.name ?? '');
  }

  async save(): Promise<void> {
    if (await this.bookmark.quickSave()) this.host.say('Игра сохранена. F9 вернёт сюда.');
  }

  async loadQuick(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.host.say('Возвращаться некуда: F5 ещё ничего не записал.');
  }

  choose(): void {
    this.host.panels.load(this.saves, (saved) => this.host.play(loadGame(saved)));
  }
}
