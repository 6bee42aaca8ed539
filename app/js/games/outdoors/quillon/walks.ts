// Ways that were begun. Each lies in a place of its own, so that none has to make room for another.
import { Bookmark } from '#kits/games/bookmark.ts';
import { createSaves, type Slot } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { levels } from './levels/levels.ts';
import { parseLevel } from './levels/text.ts';
import type { Kept } from './rules/records.ts';
import type { UI } from './ui.ts';

export interface Walk extends Kept {
  level: string;
}
interface Place {
  slot: Slot;
  walk: Walk;
}

/** Two for each level. */
const places = 40;
const areCells = (list: unknown): boolean => Array.isArray(list) && list.every(Number.isInteger);
const isWalk = (data: unknown): data is Walk =>
  isRecord(data) &&
  levels.some(({ id }) => id === data.level) &&
  [data.lives, data.milk].every(Number.isInteger) &&
  areCells(data.taken) &&
  areCells(data.beaten);
/** Whoever has found nothing yet misses nothing. */
const isEmpty = ({ taken }: Walk): boolean => taken.length === 0;

const levelOf = ({ level }: Walk) => levels.find(({ id }) => id === level)!;
function tell(walk: Walk): string {
  const { tiles } = parseLevel(levelOf(walk));
  const coins = walk.taken.filter((cell) => tiles[cell] === 'o').length;
  return `${walk.milk < 0 ? 'К порогу' : 'К миске'}: монет ${coins}, жизней ${walk.lives}`;
}

export class Walks {
  readonly bookmark: Bookmark<Walk>;
  private readonly ui: UI;
  private readonly saves = createSaves<Walk>('quillon', { store: 'web', slots: places, check: isWalk });
  private at: Slot = this.saves.newest?.slot ?? 0;

  constructor(ui: UI) {
    this.ui = ui;
    this.bookmark = new Bookmark(ui.stage, {
      saves: this.saves,
      panels: ui.panels,
      slot: () => this.at,
      here: () => {
        const { walk } = ui;
        return walk && { data: walk, name: levelOf(walk).name };
      },
      open: (walk) => ui.go('play', walk.level, walk),
    });
  }

  private get all(): Place[] {
    const slots = new Set([...this.saves.list.map(({ slot }) => slot), this.at]);
    return [...slots].flatMap((slot) => {
      const walk = this.walkIn(slot);
      return walk ? [{ slot, walk }] : [];
    });
  }
  /** What the disk has refused, the open window remembers. */
  private walkIn(slot: Slot): Walk | undefined {
    return this.bookmark.waiting(slot) ?? this.saves.load(slot);
  }
  /** Where one may go on in a level, the furthest first. */
  of(level: string): Place[] {
    return this.all
      .filter(({ walk }) => walk.level === level && !isEmpty(walk))
      .sort((one, other) => other.walk.taken.length - one.walk.taken.length);
  }
  get levels(): Set<string> {
    return new Set(this.all.flatMap(({ walk }) => (isEmpty(walk) ? [] : [walk.level])));
  }

  /** To the last bowl: of the way that was walked last, or of the one that lies there. */
  goOn(slot: Slot = this.bookmark.waiting(this.at) ? this.at : (this.saves.newest?.slot ?? this.at)): void {
    this.at = slot;
    this.bookmark.goOn(slot);
  }

  /** Whoever has left milk in a level is asked whether he wants to go there. */
  enter(level: string): void {
    const bowls = this.of(level);
    if (!bowls.length) {
      this.begin(level);
      return;
    }
    this.ui.panels.open({
      title: levelOf(bowls[0]!.walk).name,
      actions: [
        ...bowls.map(({ slot, walk }) => ({ label: tell(walk), act: () => this.goOn(slot) })),
        { label: 'С порога', act: () => this.begin(level) },
      ],
    });
  }

  /** From the door of a level. What was begun before stays where it is, unless it never came to any milk. */
  begin(level: string): void {
    const { ui, bookmark } = this;
    const start = (slot: Slot) => {
      this.at = slot;
      bookmark.begin(() => {
        ui.go('play', level);
        bookmark.keep();
      });
    };
    if (ui.walk?.level === level && ui.walk.milk < 0) {
      start(this.at);
      return;
    }
    bookmark.keep();
    const { free } = this;
    if (free === undefined) void this.makeRoom(start);
    else start(free);
  }
  private get free(): number | undefined {
    const { list } = this.saves;
    const isFree = (slot: number) => {
      const walk = this.walkIn(slot);
      return walk ? isEmpty(walk) : list.every((save) => save.slot !== slot);
    };
    return Array.from({ length: places }, (_, slot) => slot).find(isFree);
  }
  private async makeRoom(start: (slot: Slot) => void): Promise<void> {
    const shortest = this.all.toSorted((one, other) => one.walk.taken.length - other.walk.taken.length)[0];
    if (!shortest || !(await this.ui.panels.question('По дороге уже сорок мисок. Убрать самую раннюю?', { enter: 1 })))
      return;
    this.bookmark.finish(shortest.slot);
    start(shortest.slot);
  }

  /** Behind the small door, or after nine lives, nobody comes back to the milk. */
  finish(): void {
    this.bookmark.finish(this.at);
  }
}
