/*
 * Runs a conversation on screen: it shows the speaker, the latest lines and numbered answers, and
 * passes the chosen answer to the story rules. Each choice returns either the next view, which is
 * added to the log and drawn, or an end, which closes the panel and may start a follow-up. The
 * view, the log and the box are kept between answers, and opening resets them before anything is
 * drawn.
 */
import { escape } from '#lib/escape.ts';
import type { Actor, DialogView } from '../../records.ts';
import { dialogChoose, dialogView } from '../../rules/story.ts';
import type { UI } from '../../ui.ts';

/** A conversation: who speaks, what was said before, and the answers, which have numbers. */
export class TalkScreen {
  private readonly ui: UI;
  private said: { who: string; text: string; isMine: boolean }[] = [];
  private view: DialogView | undefined;
  private box: HTMLElement | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * The story rules decide what is being said, so the actor goes unused. Without a view there is
   * no conversation and nothing opens.
   */
  open(_actor: Actor): void {
    this.view = dialogView(this.ui.game!);
    if (!this.view) return;
    this.said = [];
    this.box = this.ui.sheets.screen('dialog', '', 'talk', () => this.leave());
    this.box.addEventListener('click', (event) => {
      const button = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-option]') : undefined;
      if (button) this.answer(Number(button.dataset.option));
    });
    this.hearOut();
  }

  private leave(): void {
    // Escape has to end the talk in the game as well as on the screen, hence a leave of its own in
    // place of the default closing.
    this.ui.game!.closeTalk();
    this.ui.closePanel();
  }

  private hearOut(): void {
    const { speaker, text } = this.view!;
    // A view may come with answers and no words; then the log simply stays as it was.
    if (text) this.said.push({ who: speaker, text, isMine: false });
    this.draw();
  }

  private draw(): void {
    const { speaker, look, options } = this.view!;
    // At most seven lines are shown, though all are kept. The last of them is marked 'now', and
    // the scrolling below depends on finding it.
    const before = this.said.slice(-7);
    const log = before
      .map(
        ({ who, text, isMine }, at) =>
          `<p class="${isMine ? 'mine' : ''} ${at === before.length - 1 ? 'now' : ''}"><b>${escape(who)}</b>${escape(text)}</p>`,
      )
      .join('');
    const answers = options
      .map(
        ({ text, index }, at) =>
          `<button type="button" data-option="${index}"><kbd>${at + 1}</kbd>${escape(text)}</button>`,
      )
      .join('');
    this.ui.sheets.rebuild(
      this.box!,
      `<div class="speaker">${this.ui.cells.faceHTML(look)}<strong>${escape(speaker)}</strong></div><div class="words"><div class="log">${log}</div><div class="answers">${answers}</div></div>`,
    );
    const shown = this.box!.querySelector('.log')!;
    // A long story is read from its beginning.
    const now = shown.querySelector('.now')!;
    shown.scrollTop += now.getBoundingClientRect().top - shown.getBoundingClientRect().top - 6;
    // Overrides the focus that rebuild chose, so Enter gives the first answer.
    this.box!.querySelector<HTMLElement>('.answers button')?.focus({ preventScroll: true });
  }

  private answer(index: number): void {
    const { ui, view } = this;
    const option = view!.options.find((one) => one.index === index);
    if (!option) return;
    ui.sound('click');
    this.said.push({ who: 'Коврин', text: option.text, isMine: true });
    // The answer is logged before the choice is made, so it stands above the reply. The mode is
    // read after the choice and compared once messages are heard: if it changed in between,
    // another screen has taken over and this one must not draw.
    const next = dialogChoose(ui.game!, index);
    const { mode } = ui;
    if ('end' in next) {
      // Closed before messages are heard, so that a screen opened by them is not closed again.
      ui.closePanel();
      ui.hear();
      // A deed may have opened something else already.
      if (next.action && next.actor && ui.mode === 'play') ui.follow(next.action, next.actor);
      return;
    }
    ui.hear();
    if (ui.mode !== mode) return;
    this.view = next;
    this.hearOut();
  }

  key(code: string): boolean {
    // Digits 1 to 9 from either part of the keyboard; a tenth answer needs a click. A digit
    // without an answer still returns true, so it counts as taken.
    const digit = /^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1];
    const option = digit && this.view?.options[Number(digit) - 1];
    if (option) this.answer(option.index);
    return digit !== undefined;
  }
}
