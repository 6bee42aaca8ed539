import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import type { Saves } from '#kits/games/saves.ts';
import { placeToSpare } from '#kits/games/spared.ts';
import { type Stage, snap } from '#kits/games/stage.ts';
import type { Line } from '#kits/games/words.ts';
import { pack, type SaveRecord, write } from '../rules/save.ts';
import { CHAPTERS } from '../tables/chapters.ts';
import { Gfx } from './gfx.ts';
import type { List, Screen } from './screens/menu.ts';
import type { VN } from './vn.ts';

interface Host {
  readonly stage: Stage;
  readonly vn: VN;
  readonly store: Saves<SaveRecord>;
  readonly place: string;
  readonly gfx: Gfx;
  readonly titleShown: boolean;
  /** Not in a fight, a flight, or a game at a table. */
  readonly canSave: boolean;
  /** The screen that stands behind the words, if one does. */
  readonly behind: Screen | null;
  readonly notice: { say(text: string): void };
  readonly box: { open(list: List): void };
  restore(): void;
  loadGame(record: SaveRecord): void;
}

const inRussian = (line: Line): string => (typeof line === 'string' ? line : line[0]);

/** Writes the play down, with a small picture of where it stands. */
export class Keeping {
  readonly bookmark: Bookmark<SaveRecord>;
  private readonly host: Host;
  /** Where the fight began that is under way: whoever saves in it comes back there. */
  private latest: Place<SaveRecord> | undefined;

  constructor(host: Host) {
    this.host = host;
    const { stage, store } = host;
    // What F5 kept before it had a slot of its own.
    if (store.load(0)?.kind === 'quick' && !store.load('quick')) store.move(0, 'quick');
    this.bookmark = new Bookmark(stage, {
      saves: store,
      panels: {
        message: (text) => this.ask(text, ['Понятно']).then(() => {}),
        question: (text, { enter = 0 } = {}) => this.ask(text, ['Да', 'Нет'], enter).then((at) => at === 0),
      },
      here: (isAsked) => this.here(isAsked),
      open: (record) => host.loadGame(record),
    });
  }

  /** Resolves with the row that was chosen; Escape is the last one. */
  private ask(text: Line, rows: readonly string[], enter = 0): Promise<number> {
    const { host } = this;
    return new Promise((resolve) => {
      const choose = (at: number) => () => {
        host.restore();
        resolve(at);
      };
      host.box.open({
        title: 'Ciriel 98',
        text: [inRussian(text)],
        rows: rows.map((name, at) => ({ name, fn: choose(at) })),
        back: choose(rows.length - 1),
        enter,
      });
    });
  }

  private here(isAsked = false): Place<SaveRecord> | undefined {
    const { titleShown, canSave } = this.host;
    if (titleShown) return undefined;
    if (!canSave) return isAsked ? this.latest : undefined;
    this.latest = this.placeNow();
    return this.latest;
  }

  /** Whatever is being said, asked or about to begin goes on from here. */
  private placeNow(): Place<SaveRecord> {
    const { vn, place } = this.host;
    const { state, story } = vn;
    state.scene = { ...story.snapshot(), busy: vn.active };
    const picture = this.thumb();
    return {
      data: pack(state, { place }, 'auto'),
      name: `${CHAPTERS[state.chapter]!.short}${place ? ` · ${place}` : ''}`,
      ...(picture && { picture }),
    };
  }

  /** A game that is begun or opened has nothing to do with the last one. */
  forget(): void {
    this.latest = undefined;
  }

  /** From here the ends of the tale part. */
  noteCrossroads(): void {
    const here = this.here();
    if (here) this.host.store.save('crossroads', here.name ?? '', here.data);
  }

  /** Whoever has seen one end can go on to another. */
  backToCrossroads(): void {
    this.forget();
    this.bookmark.finish();
    const { store } = this.host;
    if (store.load('auto')) store.move('auto', placeToSpare(store.list)); // Another window plays on there.
    store.move('crossroads', 'auto');
  }

  /** What the player keeps himself, in a slot of the list. */
  saveTo(slot: number | string, kind: string, name: string): boolean {
    const { host } = this;
    const here = this.here(true);
    try {
      if (!here) throw new Error('there is no game');
      const { data, picture } = here;
      const meta = { ...data.meta, thumb: picture ?? null };
      write(host.store, slot, { ...data, kind, meta }, here.name ?? '', this.bookmark.played);
      host.notice.say(`Сохранено: ${name}`);
      return true;
    } catch (error) {
      console.warn('The game could not be saved', error);
      host.notice.say('Не удалось сохранить');
      return false;
    }
  }

  thumb(): string | undefined {
    const { vn, behind, gfx } = this.host;
    if (!behind && !vn.hasStage) return snap(gfx.low, 160, 120);
    const whole = new Gfx(gfx.canvas.width, gfx.canvas.height);
    if (behind) behind.draw(whole);
    else {
      vn.drawStage(whole.g);
      vn.drawBusts(whole.g);
    }
    const picture = snap(whole.canvas, 160, 120);
    whole.destroy();
    return picture;
  }
}
