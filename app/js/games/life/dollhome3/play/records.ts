import { Bookmark, type Place } from '#kits/games/bookmark.ts';
import { LargeSaves, type Save, type Slot } from '#kits/games/saves.ts';
import { isSpared } from '#kits/games/spared.ts';
import { snap } from '#kits/games/stage.ts';
import { type Line, Words } from '#kits/games/words.ts';
import { make } from '#lib/make.ts';
import { fmtClock } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { fromSave, isSavedGame, type SavedGame, serialize } from '../rules/saves.ts';
import { isOver } from '../rules/services.ts';
import { AGE_INFO } from '../tables/traits.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { freshTown, install, leaveLive, startLive } from './living.ts';

const { say } = new Words();
const slots = 6;

/** What has been kept of this family and of others, and where one goes on. */
export class Records {
  readonly saves = new LargeSaves<SavedGame>('dollhome3', { slots, check: isSavedGame });
  readonly bookmark: Bookmark<SavedGame>;
  /** The numbered place that is played. */
  slot: Slot | undefined;
  /** What lies there, as this window has read or written it. */
  private slotTime: number | undefined;
  /** What was kept last, perhaps only by the open window. */
  private last = { name: '', time: 0 };
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
    const { life } = ui.frame;
    life.onEnd(() => void this.saves.close());
    this.bookmark = new Bookmark(ui.frame, {
      saves: this.saves,
      panels: {
        message: (text) => this.ask(text, ['Понятно']).then(() => {}),
        question: (text) => this.ask(text, ['Да', 'Не надо']),
      },
      here: () => this.here(),
      open: (data, slot) => this.open(data, slot),
    });
  }

  /** Resolves with whether the first answer was chosen; the last one is lit. */
  private ask(text: Line, answers: readonly string[]): Promise<boolean> {
    return new Promise((resolve) => {
      if (this.ui.frame.life.ended) return;
      const { box } = this.ui.dialogs.open({
        title: 'Записи',
        body: say(text),
        buttons: answers.map((label, at) => ({ label, fn: () => resolve(at === 0) })),
        onClose: () => resolve(false),
      });
      [...box.querySelectorAll<HTMLElement>('.dhm3-dialog-buttons button')].at(-1)?.focus({ preventScroll: true });
    });
  }

  private here(): Place<SavedGame> | undefined {
    const { ui } = this;
    const { active } = ui.game ?? {};
    if (ui.mode !== 'live' || !active || isOver(ui.game, active)) return undefined;
    const name = slotName(ui);
    this.last = { name, time: Date.now() };
    return { data: recordOf(ui), name, picture: saveThumb(ui) ?? undefined };
  }

  /** Whose life "Continue" goes on with. */
  get newestName(): string {
    const { newest } = this.saves;
    return newest && newest.time >= this.last.time ? newest.name : this.last.name;
  }

  /** More than a moment would be lost now. */
  get isBehind(): boolean {
    return Date.now() - (this.saves.newest?.time ?? 0) > 20_000;
  }

  private open(data: SavedGame, slot: Slot): boolean {
    const { ui } = this;
    const game = this.rebuild(data);
    if (!game?.active) {
      this.ui.dialogs.open({
        title: 'Не читается',
        body: 'Эта запись повреждена, или её сделала более новая версия игры. Она останется, где лежит.',
        buttons: [{ label: 'Жаль' }],
      });
      return false;
    }
    if (ui.mode === 'live') leaveLive(ui);
    install(ui, game);
    startLive(ui);
    this.keepTo(typeof slot === 'number' ? slot : undefined);
    if (isOver(game, game.active)) ui.dialogs.ask('gameover', game.active);
    else ui.dialogs.askAgain();
    return true;
  }

  private rebuild(data: SavedGame): Game | undefined {
    try {
      // A copy: the town lives on, and the record may still have to be written.
      return fromSave(freshTown(), structuredClone(data));
    } catch (error) {
      console.warn('A saved town could not be rebuilt', error);
      return undefined;
    }
  }

  async quickSave(): Promise<void> {
    if (await this.bookmark.quickSave()) this.ui.tips.say('Сохранено. Вернуться сюда: F9');
  }

  async quickLoad(): Promise<void> {
    if (!(await this.bookmark.quickLoad())) this.ui.tips.say('Сначала сохраните: F5');
  }

  async write(slot: Slot, picture: string | undefined): Promise<boolean> {
    const { ui } = this;
    const isKept = await this.saves.save(slot, slotName(ui), recordOf(ui), picture, this.bookmark.played);
    if (isKept) this.keepTo(slot);
    return isKept;
  }

  private timeOf(slot: Slot | undefined): number | undefined {
    return this.saves.list.find((save) => save.slot === slot)?.time;
  }
  private keepTo(slot: Slot | undefined): void {
    this.slot = slot;
    this.slotTime = this.timeOf(slot);
  }
  /** Nobody is asked before the game writes over its own record, unless another window has written there since. */
  isOwn(slot: Slot): boolean {
    return slot === this.slot && this.timeOf(slot) === this.slotTime;
  }
}

const recordOf = (ui: UI): SavedGame => structuredClone(serialize(ui.game));

/** Whose game it is; below it where and when they live, and who they are. */
export function slotName({ game }: Pick<UI, 'game'>): string {
  const { active: hh, t, day } = game;
  const lot = hh && game.lots[hh.lot];
  const members = hh ? game.members(hh) : [];
  const names = members.map(({ first, age, isGrown }) =>
    isGrown ? first : `${first} (${AGE_INFO[age].name.toLowerCase()})`,
  );
  // Moving day is a Saturday, and yet the first.
  const first = hh?.since ?? (hh?.key === 'snegir' ? 5 : 0);
  return [
    hh ? `Семья ${hh.name}` : 'Без семьи',
    [lot?.name, fmtClock(t), `день ${day - first + 1}`].filter(Boolean).join(', '),
    names.join(', '),
  ]
    .join('\n')
    .trim();
}
const titleOf = ({ name }: Save): string => name.split('\n')[0]!;

/** The one who is played, without the gem over his head. */
function saveThumb(ui: UI): string | null {
  const { renderer, game } = ui;
  const { tx, ty } = renderer.cam;
  try {
    const sim = game.selected;
    if (sim?.isThere) [renderer.cam.tx, renderer.cam.ty] = [sim.x, sim.y];
    renderer.frame(0, { focusLot: ui.sight.lot, lumgem: false });
    return snap(ui.canvas, 172, 144) ?? null;
  } catch {
    return null;
  } finally {
    [renderer.cam.tx, renderer.cam.ty] = [tx, ty];
  }
}

const isPhotograph = (picture: string | undefined): picture is string =>
  picture?.startsWith('data:image/jpeg;base64,') ?? false;

const byWhom = (slot: Slot): string =>
  slot === 'auto' ? 'Само сохранилось. ' : slot === 'quick' ? 'По F5. ' : isSpared(slot) ? 'Отложено. ' : '';

function slotButton(save: Save | undefined, empty: string): HTMLButtonElement {
  const button = make('button', 'dhm3-slot');
  if (isPhotograph(save?.picture)) {
    const picture = make('img');
    Object.assign(picture, { src: save.picture, alt: '' });
    button.append(picture);
  } else button.insertAdjacentHTML('beforeend', `<span class="dhm3-slot-none">${iconSVG('m_house', 30)}</span>`);
  const when = save?.time
    ? new Date(save.time).toLocaleString('ru', { day: 'numeric', month: 'long', hour: '2-digit', minute: '2-digit' })
    : '';
  button.append(
    make('b', '', save ? titleOf(save) : empty),
    make('small', '', save ? save.name.split('\n').slice(1).join('\n') : ''),
    make('small', 'dhm3-dim', save ? `${byWhom(save.slot)}${when}` : ''),
  );
  return button;
}

export function loadDialog(ui: UI): void {
  const { saves } = ui.records;
  const list = make('div', 'dhm3-slots');
  const box = ui.dialogs.open({ title: 'Загрузить', body: list, wide: true });
  if (saves.list.length === 0) list.append(make('p', '', 'Пока ничего не сохранено.'));
  for (const save of saves.list) {
    const button = slotButton(save, '');
    if (save.isDamaged) button.classList.add('is-off');
    button.onclick = () => {
      box.close();
      void ui.records.bookmark.goOn(save.slot);
    };
    list.append(button);
  }
  list.querySelector('button')?.focus();
}

export function saveDialog(ui: UI): void {
  const { records } = ui;
  const { saves } = records;
  const list = make('div', 'dhm3-slots');
  const picture = saveThumb(ui) ?? undefined;
  const box = ui.dialogs.open({ title: 'Сохранить', body: list, wide: true });
  const numbered = new Map(saves.list.flatMap((save) => (typeof save.slot === 'number' ? [[save.slot, save]] : [])));
  const [oldest] = [...numbered.values()].sort((a, b) => a.time - b.time);
  const write = async (slot: number) => {
    if (await records.write(slot, picture)) {
      ui.tips.say('Сохранено');
      return;
    }
    // Nothing goes without a word, even when the disk is full.
    ui.dialogs.open({
      title: 'Не поместилось',
      body: oldest
        ? `На диске нет места. Стереть самое старое, «${titleOf(oldest)}»?`
        : 'На диске нет места, и стереть здесь нечего.',
      buttons: oldest
        ? [
            {
              label: 'Стереть и сохранить',
              fn: () =>
                void saves
                  .remove(oldest.slot)
                  .then(() => records.write(slot, picture))
                  .then((isDone) => ui.tips.say(isDone ? 'Сохранено' : 'Всё равно не поместилось')),
            },
            { label: 'Не надо' },
          ]
        : [{ label: 'Жаль' }],
    });
  };
  for (let slot = 0; slot < saves.slots; slot++) {
    const there = numbered.get(slot);
    const button = slotButton(there, 'Свободно');
    button.onclick = () => {
      box.close();
      const isNews = saves.list.find((save) => save.slot === slot)?.time !== there?.time;
      if (isNews) saveDialog(ui);
      else if (!there || records.isOwn(slot)) void write(slot);
      else
        ui.dialogs.open({
          title: 'Поверх другого?',
          body: `Здесь лежит «${titleOf(there)}»${there === oldest && numbered.size >= saves.slots ? ', самое старое' : ''}. Вернуть будет нельзя.`,
          buttons: [{ label: 'Записать поверх', fn: () => void write(slot) }, { label: 'Не надо' }],
        });
    };
    list.append(button);
  }
  list.querySelector('button')?.focus();
}
