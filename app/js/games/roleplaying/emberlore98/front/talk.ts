import { checkNames } from '../rules/character.ts';
import type { Game } from '../rules/game.ts';
import type { Creature } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { hearEvents } from './events.ts';
import { moveLit } from './moving-light.ts';
import { button, make, picture } from './parts.ts';
import { Sheet } from './sheet.ts';

/** Seconds in which a talk that began by itself hears nobody: he was still walking or striking. */
const startled = 0.35;

/** The box in which people talk, and the answers below it. */
export class Talk {
  private readonly ui: UI;
  private readonly sheet: Sheet;
  private since = 0;
  /** The camera stays with him while a tale is told. */
  private last: Creature | null = null;

  constructor(ui: UI) {
    this.ui = ui;
    this.sheet = new Sheet(ui.layer);
  }

  get isShown(): boolean {
    return this.sheet.isShown;
  }
  /** Who says the line that is shown; the leader's own questions show the one who is asked. */
  get speaker(): Creature | null {
    const { g } = this.ui;
    const node = g?.curNode();
    if (!g?.dialog || !node) return null;
    const line = g.linesOf(node)[g.dialog.line];
    const found = line ? g.speakerOf(line.who).creature : null;
    const last = this.last && g.ents.includes(this.last) ? this.last : null;
    return found ?? g.dialog.speaker ?? (g.dialog.thing ? null : last);
  }
  /** Somebody has begun his line. */
  begins(speaker: Creature | null): void {
    this.last = speaker ?? this.last;
    this.render();
  }

  show(): void {
    this.since = this.ui.time;
    this.ui.hud.show('is-talking', true);
    this.sheet.show(make('div', 'ember-talk', make('div', 'ember-letterbox'), make('section', 'ember-talkbox')));
    this.render();
  }
  hide(): void {
    this.sheet.hide();
    this.ui.hud.show('is-talking', false);
    this.ui.audio.hush();
    if (this.ui.screen === 'game') this.ui.box.focus({ preventScroll: true });
  }

  render(): void {
    const { g } = this.ui;
    const box = this.sheet.find('section');
    const node = g?.curNode();
    if (!g?.dialog || !box || !node) return;
    const line = g.linesOf(node)[g.dialog.line];
    const { name, creature } = g.speakerOf(line?.who ?? 'self');
    const text = line ? g.subst(line.text) : (box.querySelector('p')?.textContent ?? '');
    const isTale = line?.who === 'narr';
    const face = creature ? picture(this.ui.portraits.of(creature), 92, 'ember-face') : make('span', 'ember-face');
    const answers = this.answers(g, Boolean(node.cont));
    box.replaceChildren(
      face,
      make('div', 'ember-words', make('h3', '', isTale ? '' : name), make('p', isTale ? 'is-tale' : '', text)),
      make('nav', '', ...answers),
    );
    answers[0]!.focus({ preventScroll: true });
  }
  private answers(g: Game, goesOn: boolean): HTMLButtonElement[] {
    const replies = g.moreLines() ? [] : g.replies();
    if (replies.length === 0) {
      const isMore = g.moreLines() || goesOn;
      return [button(isMore ? 'Дальше ▸' : 'Конец разговора ▸', () => this.answer(0), 'ember-on')];
    }
    return replies.map(({ label, check, key }, at) => {
      const answer = button('', () => this.answer(at));
      const told = check ? ` [${checkNames[check.kind] ?? check.kind} ${check.dc}]` : '';
      answer.append(make('b', '', `${at + 1}.`), make('span', '', ` ${g.subst(label)}`), make('small', '', told));
      if (g.chosen[key]) answer.classList.add('is-known');
      return answer;
    });
  }

  private answer(at: number): void {
    const { g, time } = this.ui;
    if (!g?.dialog || time - this.since < startled) return;
    const before = g.dialog;
    if (g.moreLines() || g.replies().length === 0) g.advance();
    else g.choose(at);
    hearEvents(this.ui);
    if (g.dialog && g.dialog === before) this.render();
  }

  pressed(g: Game, code: string, event?: Event): boolean {
    const digit = /^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1];
    if (code === 'Escape') this.ui.showGameMenu();
    else if (digit) {
      if (!g.moreLines() && Number(digit) <= Math.max(1, g.replies().length)) this.answer(Number(digit) - 1);
    } else if (code === 'Space' || this.ui.input.keys.use.includes(code))
      (this.sheet.find('button:focus') ?? this.sheet.find('nav button'))?.click();
    else return moveLit(this.ui.layer, code, event);
    event?.preventDefault();
    return true;
  }
}
