/*
 * Keeps the dialogs that lie over the town and puts the game's questions to the player one at a
 * time. Dialogs.ask queues a question during live play and otherwise leaves it to answerAlone;
 * next takes the oldest and opens the dialog for its kind. Closing that dialog calls next again
 * through onClose, except when the family has died out, and this is what keeps the queue moving.
 * answerAll empties the queue when the player leaves, and askAgain raises what is still open.
 */
import { make } from '#lib/make.ts';
import { ageIdx, type Rng } from '../rules/core.ts';
import type { Game, Household } from '../rules/game.ts';
import { conflicts, ltwOptions, pickTraits } from '../rules/people.ts';
import type { Sim } from '../rules/sim.ts';
import { hire, jobTitle } from '../rules/work.ts';
import { CAREERS } from '../tables/careers.ts';
import { AGE_INFO, TRAITS } from '../tables/traits.ts';
import { LTW, REWARDS } from '../tables/wishes.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { face } from './face.ts';
import { showMenu } from './menus.ts';

interface DialogWish {
  title: string;
  body?: string | Node;
  /**
   * After a click the dialog closes unless fn returns exactly false; an fn that returns nothing
   * closes it too.
   */
  buttons?: readonly { label: string; fn?: () => unknown; icon?: string }[];
  /** With a cross; closed by a click beside it; by Escape. All unless told otherwise. */
  x?: boolean;
  outside?: boolean;
  esc?: boolean;
  /** Whether time stands still meanwhile. */
  halts?: boolean;
  wide?: boolean;
  onClose?: () => void;
}

interface Dialog {
  el: HTMLElement;
  box: HTMLElement;
  halts: boolean;
  esc: boolean;
  close(): void;
}

const longest = 18;

function nameDialog(ui: UI, sim: Sim, onClose?: () => void): void {
  const field = make('input', 'dhm3-field');
  Object.assign(field, { type: 'text', maxLength: longest, value: sim.first });
  const whom = sim.gender === 'f' ? 'девочку' : 'мальчика';
  const body = make(
    'div',
    'dhm3-naming',
    ui.photo ? face(ui, sim, 96) : '',
    make('p', '', `Как назовём ${whom}? Соседи уже назвали, но между собой.`),
    field,
  );
  // A blank answer leaves the name that was there before. The cut repeats the field's maxLength,
  // which binds typing but not a value set by code.
  const done = () => {
    const name = field.value.trim().slice(0, longest);
    if (name) sim.first = name;
    ui.hud.refresh(true);
  };
  const box = ui.dialogs.open({
    title: 'Новый член семьи',
    body,
    x: false,
    outside: false,
    esc: false,
    buttons: [{ label: 'Готово', fn: done }],
    ...(onClose && { onClose }),
  });
  field.focus();
  field.select();
  // Enter does by hand what the button does: the name is stored first, then closing brings up the
  // next question through onClose.
  field.addEventListener('keydown', (event) => {
    if (event.code !== 'Enter') return;
    event.preventDefault();
    done();
    box.close();
  });
}

/** Cells with what may be chosen, of which the chosen ones are lit. */
export function traitPicker(ui: UI, sim: Pick<Sim, 'age' | 'traits'>, most: number, changed: () => void): HTMLElement {
  const grid = make('div', 'dhm3-traits');
  // All cells are built anew after each accepted click, because one choice can block or free
  // others. Traits meant for a later age are left out.
  const show = () => {
    grid.replaceChildren(
      ...Object.entries(TRAITS)
        .filter(([, { age }]) => ageIdx(age) <= ageIdx(sim.age))
        .map(([key, { name, desc }]) => {
          const isOn = sim.traits.includes(key);
          // The first chosen trait that does not go with this one. A trait already chosen is not
          // tested, so it can still be taken away.
          const against = isOn ? undefined : sim.traits.find((other) => conflicts(other, key));
          const cell = make('button', `dhm3-option${isOn ? ' is-on' : ''}${against ? ' is-off' : ''}`, name);
          ui.tips.on(cell, against ? `Не уживётся с «${TRAITS[against]!.name}»` : desc);
          cell.onclick = () => {
            if (against || (!isOn && sim.traits.length >= most)) {
              ui.audio.ui('deny');
              return;
            }
            // A new list takes the place of the old one, so an array that the caller holds
            // elsewhere is not changed.
            sim.traits = isOn ? sim.traits.filter((one) => one !== key) : [...sim.traits, key];
            ui.audio.ui('click');
            ui.tips.hide();
            show();
            changed();
          };
          return cell;
        }),
    );
  };
  show();
  return grid;
}

/** Somebody who has just grown up gets what his age allows. */
function askTraits(ui: UI, { sim, count }: { sim: Sim; count: number }): void {
  const before = [...sim.traits];
  // With two traits and a count of 1 the limit is 3, and one more is asked for. It stays fixed
  // while old traits are swapped for others.
  const most = before.length + count;
  // The picker works on this copy, so the real traits change only when the button is pressed.
  const copy = { age: sim.age, traits: before };
  const left = make('p');
  const tell = () =>
    void (left.textContent =
      copy.traits.length < most
        ? `Ещё ${most - copy.traits.length}. Старые черты можно сменить, но соседи заметят.`
        : 'Хватит. Остальное дорисуют соседи.');
  tell();
  const body = make('div', '', face(ui, sim), left, traitPicker(ui, copy, most, tell));
  ui.dialogs.open({
    title: `${sim.first}: какой характер?`,
    body,
    wide: true,
    x: false,
    outside: false,
    esc: false,
    buttons: [
      {
        label: 'Так и есть',
        fn: () => {
          // Slots may still be open here, so pickTraits gets the full number wanted along with the
          // traits chosen.
          sim.traits = pickTraits(ui.game.rng, sim.age, most, copy.traits);
          ui.hud.refresh(true);
        },
      },
    ],
    onClose: () => ui.dialogs.next(),
  });
}

function askDream(ui: UI, sim: Sim, options: readonly string[]): void {
  const list = make('div', 'dhm3-choices');
  // Without cross, button or Escape, only a choice closes this for the player. The list is still
  // empty when the dialog opens, so the first choice has to be given the focus at the end.
  const box = ui.dialogs.open({
    title: `${sim.first}: о чём мечтает?`,
    body: list,
    x: false,
    outside: false,
    esc: false,
    wide: true,
    onClose: () => ui.dialogs.next(),
  });
  for (const key of options) {
    const { name, desc } = LTW[key]!;
    const button = make('button', 'dhm3-choice', make('b', '', name), make('span', '', desc));
    button.onclick = () => {
      sim.ltw = key;
      ui.audio.ui('wish');
      ui.hud.refresh(true);
      box.close();
    };
    list.append(button);
  }
  list.querySelector('button')?.focus();
}

function jobsDialog(ui: UI, sim: Sim): void {
  const list = make('div', 'dhm3-choices');
  // This one may be closed without an answer, and then nobody is hired.
  const box = ui.dialogs.open({ title: 'Требуются', body: list, wide: true, onClose: () => ui.dialogs.next() });
  for (const [key, { name, icon, desc, levels, days }] of Object.entries(CAREERS)) {
    const [first] = levels;
    // Days without work, counted from Monday: flags set for the first five and not for the last
    // two leave Saturday and Sunday.
    const free = ['пн', 'вт', 'ср', 'чт', 'пт', 'сб', 'вс'].filter((_, at) => !days[at]);
    const button = make('button', 'dhm3-choice');
    button.innerHTML = iconSVG(icon, 18);
    button.append(
      make('b', '', name),
      make('span', '', desc),
      make(
        'small',
        '',
        `${first!.title}: с ${first!.start}:00, ${first!.hours} ч, §${first!.pay} в час. Выходные: ${free.join(', ')}`,
      ),
    );
    button.onclick = () => {
      hire(ui.game, sim, key);
      box.close();
      ui.hud.refresh(true);
    };
    list.append(button);
  }
  list.querySelector('button')?.focus();
}

function askBranch(ui: UI, { sim, career }: { sim: Sim; career: (typeof CAREERS)[string] }): void {
  const list = make('div', 'dhm3-choices');
  const box = ui.dialogs.open({
    title: `${sim.first}: куда дальше?`,
    body: list,
    x: false,
    outside: false,
    esc: false,
    onClose: () => ui.dialogs.next(),
  });
  for (const [key, { name, levels }] of Object.entries(career.branches)) {
    const button = make(
      'button',
      'dhm3-choice',
      make('b', '', name),
      make('span', '', `${levels[0]!.title}, а потом, глядишь, ${levels.at(-1)!.title.toLowerCase()}.`),
    );
    button.onclick = () => {
      // Whoever has no job any more gets no branch, but the dialog closes all the same.
      if (sim.job) sim.job.branch = key;
      box.close();
      ui.tips.say(jobTitle(sim));
      ui.hud.refresh(true);
    };
    list.append(button);
  }
  list.querySelector('button')?.focus();
}

/** Whoever leaves without an answer has not begun anew, and has his points back. */
function keepOldLife(sim: Sim): void {
  sim.lh += REWARDS.midlife_crisis!.cost;
}

function askMidlife(ui: UI, sim: Sim): void {
  // The button sets this before the dialog closes, since fn runs ahead of close. So onClose can
  // tell a new life from a cross, Escape or a click beside the box, which give the points back.
  let isNew = false;
  const most = AGE_INFO[sim.age].traits;
  const copy = { age: sim.age, traits: [...sim.traits] };
  ui.dialogs.open({
    title: `${sim.first}: всё по-новому`,
    body: make(
      'div',
      '',
      make('p', '', 'Выберите черты заново. Соседи скажут «кризис», а вы скажете «весна».'),
      traitPicker(ui, copy, most, () => {}),
    ),
    wide: true,
    buttons: [
      {
        label: 'Новая жизнь',
        fn: () => {
          isNew = true;
          sim.traits = pickTraits(ui.game.rng, sim.age, most, copy.traits);
          ui.hud.refresh(true);
        },
      },
    ],
    onClose: () => {
      if (!isNew) keepOldLife(sim);
      ui.dialogs.next();
    },
  });
}

function gameOver(ui: UI, hh: Household): void {
  // No onClose here, so the queue does not move on after this; isAsking stays true until answerAll
  // resets it.
  ui.dialogs.open({
    title: `Семья ${hh.name}`,
    body: 'В доме больше никого. Свет всё равно кто-то включает, но это уже другая история.',
    x: false,
    outside: false,
    esc: false,
    buttons: [{ label: 'В город', fn: () => showMenu(ui) }],
  });
}

/** What a question means when nobody is there to answer it: chance, and the first wish. */
function answerAlone(game: Game, kind: string, data: unknown): void {
  // The data is cast by its kind and not checked, so whoever asks must pass the shape that belongs
  // to it. Kinds not named here, such as 'jobs' or 'branch', pass without effect.
  if (kind === 'trait') {
    const { sim, count } = data as { sim: Sim; count: number };
    sim.traits = pickTraits(game.rng, sim.age, sim.traits.length + count, sim.traits);
  } else if (kind === 'ltw') {
    const { sim, opts } = data as { sim: Sim; opts: readonly string[] };
    sim.ltw = opts[0] ?? ltwOptions(sim.traits, game.rng as Rng, 1)[0]!;
  } else if (kind === 'midlife') keepOldLife(data as Sim);
}

/** What lies open over the town, and what the game still has to ask. */
export class Dialogs {
  private readonly ui: UI;
  /**
   * The oldest lies first, the uppermost last.
   */
  private list: Dialog[] = [];
  /**
   * Served in the order of asking; the question on the screen has already been taken out.
   */
  private readonly questions: [kind: string, data: unknown][] = [];
  private isAsking = false;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get isOpen(): boolean {
    return this.list.length > 0;
  }
  /** Whether time stands still. */
  get halts(): boolean {
    return this.list.some(({ halts }) => halts);
  }
  /** Whether the game waits for an answer. */
  get asks(): boolean {
    return this.isAsking;
  }
  find(mark: string): Dialog | undefined {
    return this.list.find(({ el }) => el.classList.contains(mark));
  }

  /** A question over the town. Whatever somebody has typed stays text. */
  open({
    title,
    body,
    buttons = [],
    x = true,
    outside = true,
    esc = true,
    halts = true,
    wide = false,
    onClose,
  }: DialogWish): Dialog {
    const { ui } = this;
    const el = make('div', 'dhm3-shade');
    const box = make('div', `dhm3-dialog dhm3-panel${wide ? ' is-wide' : ''}`);
    const head = make('div', 'dhm3-dialog-head', make('b', '', title));
    const inner = make('div', 'dhm3-dialog-body dhm3-scroll');
    if (typeof body === 'string') inner.append(...body.split('\n').map((line) => make('p', '', line)));
    else if (body) inner.append(body);
    box.append(head, inner);
    const own: Dialog = {
      el,
      box,
      halts,
      esc,
      close: () => {
        // Button, cross, shade and Escape can all lead here. Only the first call counts, so
        // onClose runs once.
        if (!this.list.includes(own)) return;
        this.list = this.list.filter((one) => one !== own);
        el.remove();
        ui.tips.hide();
        // Runs after the dialog has left the list, because it may open the next one. That one is
        // then found as the uppermost just below and gets the focus.
        onClose?.();
        const below = this.list.at(-1);
        if (below) below.box.querySelector<HTMLElement>('button')?.focus({ preventScroll: true });
        else if (ui.mode === 'live' || ui.mode === 'movein') ui.frame.focus();
        else ui.mid.querySelector<HTMLElement>('.dhm3-menu button')?.focus({ preventScroll: true });
      },
    };
    if (x) {
      const cross = make('button', 'dhm3-x');
      cross.innerHTML = iconSVG('b_x', 12);
      cross.title = 'Закрыть';
      cross.onclick = own.close;
      head.append(cross);
    }
    if (buttons.length) {
      const row = make('div', 'dhm3-dialog-buttons');
      for (const { label, fn, icon } of buttons) {
        const button = make('button', 'dhm3-button');
        if (icon) button.innerHTML = iconSVG(icon, 14);
        button.append(label);
        button.onclick = () => {
          ui.audio.ui('click');
          if (fn?.() !== false) own.close();
        };
        row.append(button);
      }
      box.append(row);
    }
    el.append(box);
    if (outside)
      el.addEventListener('pointerdown', (event) => {
        // Presses inside the box bubble up to here too, but only one on the shade itself closes.
        if (event.target === el) own.close();
      });
    ui.top.append(el);
    this.list.push(own);
    ui.frame.lightOne(box);
    // A button of the bottom row goes before the cross, so Enter gives an answer instead of
    // dismissing the question.
    (
      box.querySelector<HTMLElement>('.dhm3-dialog-buttons button') ?? box.querySelector<HTMLElement>('button, input')
    )?.focus({ preventScroll: true });
    return own;
  }

  /** For Escape: the uppermost goes, if it lets itself be closed. Answers whether one was open at all. */
  closeTop(): boolean {
    const last = this.list.at(-1);
    if (last?.esc) last.close();
    return last !== undefined;
  }

  /** Whoever left with a question open hears it again. */
  askAgain(): void {
    const { game } = this.ui;
    for (const sim of game.active ? game.members(game.active) : []) {
      // The slots of the age less the traits already held: 5 slots and 3 traits would ask for 2,
      // and equal numbers ask nothing.
      const count = AGE_INFO[sim.age].traits - sim.traits.length;
      if (count > 0) this.ask('trait', { sim, count });
      if (ageIdx(sim.age) >= 3 && !sim.ltw) this.ask('ltw', { sim, opts: ltwOptions(sim.traits, game.rng) });
    }
  }

  /** The game asks something; one question after the other. */
  ask(kind: string, data: unknown): void {
    const { ui } = this;
    if (ui.mode !== 'live') {
      answerAlone(ui.game, kind, data);
      return;
    }
    this.questions.push([kind, data]);
    // While a question is open the new one just waits, as closing the open one calls next.
    if (!this.isAsking) this.next();
  }

  next(): unknown {
    const { ui } = this;
    const question = this.questions.shift();
    // Falls to false when the queue has run dry, so the following ask opens its question at once.
    this.isAsking = question !== undefined;
    if (!question) return undefined;
    const [kind, data] = question;
    // Fast time drops to 1 for the question; a game at that speed or below is left alone.
    if (ui.game.speed > 1) ui.game.speed = 1;
    switch (kind) {
      case 'trait':
        return askTraits(ui, data as { sim: Sim; count: number });
      case 'ltw': {
        const { sim, opts } = data as { sim: Sim; opts: readonly string[] };
        return askDream(ui, sim, opts);
      }
      case 'midlife':
        return askMidlife(ui, data as Sim);
      case 'branch':
        return askBranch(ui, data as { sim: Sim; career: (typeof CAREERS)[string] });
      case 'jobs':
        return jobsDialog(ui, data as Sim);
      case 'name':
        return nameDialog(ui, data as Sim, () => this.next());
      case 'gameover':
        return gameOver(ui, data as Household);
      default:
        // An unknown kind is passed over, so it cannot hold up those behind it.
        return this.next();
    }
  }

  /** Questions that still wait when somebody leaves are answered as if he had never been asked. */
  answerAll(): void {
    const { ui } = this;
    // Emptied before the dialogs close: their onClose calls next, which would otherwise open
    // another waiting question.
    const waiting = this.questions.splice(0);
    // Closing does not press the button. An open question about traits or a wish thus stays
    // unanswered until askAgain raises it, while one about a midlife crisis gives its points back.
    for (const { close } of [...this.list]) close();
    this.isAsking = false;
    for (const [kind, data] of waiting) answerAlone(ui.game, kind, data);
  }
}
