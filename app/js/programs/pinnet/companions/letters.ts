/*
 * Composes letters from ready phrases in a wizard of three steps, and offers that wizard when
 * somebody begins a letter. The target window is settled at the start; the steps then fill one
 * shared record, and finish takes it away, composes the text and puts it into that window or a new
 * one. Editors are watched from the moment they open, through the hook at the end. Remarks about
 * discarded documents and access to the diary are here as well.
 */
import { escape } from '#lib/escape.ts';
import { fillLines } from '#lib/fill-lines.ts';
import type { BalloonOption, PinnetAnimation } from '#shell/neighbours/pinnet.ts';
import { inLanguage } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { LettersCompanion } from '../companions.ts';
import { diaryText, writeDiaryFile } from '../diary.ts';
import { say } from '../english.ts';
import { isFirstTime, mayRemark, onWindowOpened } from '../hooks.ts';
import { closings, greetings, recipients, toneLines, tones, topics } from '../letters/data.ts';
import { isBeginning, type Paper, paperIn, sheetOf, type Target, textOn, writeOn } from '../letters/paper.ts';
import { appPinnet } from '../pinnet.ts';

/**
 * The choices made so far. An empty string means that the step is still to come.
 */
interface Wizard {
  target: Target;
  recipient: string;
  topic: string;
  tone: string;
}

/**
 * In the genitive, as a Russian date needs it, and in the order of getMonth, which counts from 0.
 */
const months = 'января февраля марта апреля мая июня июля августа сентября октября ноября декабря'.split(' ');

/** What fits the window of the text editor. */
const lineLength = 52;

/** The assistant's first profession: letters. */
export class PinnetLetters implements LettersCompanion {
  wizard: Wizard | undefined;

  // ── The letter ──

  /** Breaks at blanks; a word that is longer than a line stands alone. */
  wrap(text: string, width = 60): string {
    // With an infinite width the whole paragraph stays on one line.
    return fillLines(text.split(' '), width).join('\n');
  }

  dayStamp(date = new Date()): string {
    const month = date.toLocaleString('en', { month: 'long' });
    // Day and month come from the date, but the year is fixed: 5 March of whatever year gives '5
    // марта 1998 г.' or '5 March 1998'.
    return inLanguage([`${date.getDate()} ${months[date.getMonth()]} 1998 г.`, `${date.getDate()} ${month} 1998`]);
  }

  compose(recipient: string, topic: string, tone: string, width = 60): string {
    // A phrase that does not exist becomes an empty paragraph, not the word 'undefined'.
    const paragraphs = [greetings[recipient]?.[tone], topics[topic]?.body, toneLines[tone]].map((line = '') =>
      say(line),
    );
    // An empty line follows the date and each paragraph. The closing stands last with nothing
    // after it, so that finish can put the name right below.
    return [
      ...(tone === 'formal' ? [this.dayStamp(), ''] : []),
      ...paragraphs.flatMap((paragraph) => [this.wrap(paragraph, width), '']),
      say(closings[tone] ?? ''),
    ].join('\n');
  }

  findTarget(): Target {
    const active = winManager.windows.get(winManager.activeWindowId ?? '');
    // The window's id tells what can be written on: a notepad in front is a target, a calculator
    // is not, and then a new sheet is wanted.
    const kind = active && paperIn(active.id);
    return kind ? { kind, win: active } : { kind: 'new' };
  }

  /** An open letter of the mail program, or a new one. */
  async postvaneComposeWin(): Promise<WindowRecord | undefined> {
    const open = winManager.byDepth().find(({ id }) => paperIn(id) === 'postvane');
    return open ?? window.appPostvane?.composeTo?.('');
  }

  // ── The wizard ──

  startWizard(target: Partial<Target> = {}): boolean {
    appPinnet.show();
    // A target that states its kind is taken as it is, even if another window is in front by now.
    // Otherwise the active window decides.
    const found = target.kind ? { ...target, kind: target.kind } : this.findTarget();
    // Replaces whatever an earlier, unfinished run has left behind.
    this.wizard = { target: found, recipient: '', topic: '', tone: '' };
    this.stepRecipient();
    return true;
  }

  private ask(step: number, question: string, options: readonly BalloonOption[], anim: PinnetAnimation): void {
    const text = `<strong>Мастер писем</strong> · шаг ${step} из 3<br>${question}`;
    appPinnet.speak(text, options, '✍️', 0, { anim });
  }

  stepRecipient(): void {
    // Builds the action for one option. The record is checked at the click, since it may be gone
    // by then.
    const choose = (id: string) => () => {
      if (this.wizard) this.wizard.recipient = id;
      this.stepTopic();
    };
    const options = recipients.map(({ id, label }) => ({ text: `• ${label}`, action: choose(id) }));
    // Cancelling has no action; the half-filled record simply waits until the next start replaces
    // it.
    this.ask(1, 'Кому пишем?', [...options, { text: '• Отмена' }], 'writing');
  }

  stepTopic(): void {
    const recipient = recipients.find(({ id }) => id === this.wizard?.recipient);
    // Each recipient has topics of its own, so without one there is nothing to offer.
    if (!recipient) return;
    const choose = (id: string) => () => {
      if (this.wizard) this.wizard.topic = id;
      this.stepTone();
    };
    const options = recipient.topics.map((id) => ({ text: `• ${topics[id]?.label ?? id}`, action: choose(id) }));
    // Going back only shows the earlier step again; the new choice overwrites the old one.
    const back = { text: '• ◄ Назад', action: () => this.stepRecipient() };
    this.ask(2, `${recipient.label}. О чём письмо?`, [...options, back], 'think');
  }

  stepTone(): void {
    const choose = (id: string) => () => {
      if (this.wizard) this.wizard.tone = id;
      return this.finish();
    };
    const options = tones.map(({ id, label }) => ({ text: `• ${label}`, action: choose(id) }));
    const back = { text: '• ◄ Назад', action: () => this.stepTopic() };
    this.ask(3, 'Каким тоном?', [...options, back], 'think');
  }

  async finish(): Promise<void> {
    const { wizard } = this;
    if (!wizard) return;
    // Taken away before the first `await`, so that a second call meanwhile finds nothing and the
    // letter is not written twice.
    this.wizard = undefined;
    const { target, recipient, topic, tone } = wizard;
    // The word processor and the mail program break lines by themselves.
    const width = target.kind === 'quilldesk' || target.kind === 'postvane' ? Number.POSITIVE_INFINITY : lineLength;
    // The name goes on a line of its own under the closing. Without one, the message below points
    // to the empty place.
    const name = window.pinnetTalk?.state.name;
    const letter = this.compose(recipient, topic, tone, width) + (name ? `\n${name}` : '');
    const isWritten = await this.putInto(target, letter);
    if (!isWritten) {
      // The old target is gone, so the new start asks for a fresh sheet.
      appPinnet.speak('Письмо готово, а положить его некуда: окно успели закрыть. Начнём сначала?', [
        { text: '▶ Начнём', action: () => this.startWizard({ kind: 'new' }) },
        { text: '• Не сегодня' },
      ]);
      return;
    }
    appPinnet.sound('playPinnetScribble');
    appPinnet.speak(
      `Готово! ${name ? 'Подписал вашим именем.' : 'Место для подписи внизу.'} Поправьте что хотите, я не обидчивый автор. Только сохраните: <strong>Ctrl+S</strong>.`,
      [
        { text: '• Спасибо, отлично!', action: () => window.pinnetTalk?.adjustAffinity(1) },
        { text: '• Ещё одно письмо', action: () => this.startWizard({ kind: 'new' }) },
      ],
      '✉️',
      14_000,
      { anim: 'mail' },
    );
  }

  /**
   * Returns false when there is no place for the letter, and finish then offers to start again.
   */
  private async putInto({ kind, win }: Target, letter: string): Promise<boolean> {
    if (kind === 'postvane') {
      // The mail program inserts the text itself. Without a given window, a letter already open
      // there is used before a new one is begun.
      const compose = win ?? (await this.postvaneComposeWin());
      return compose !== undefined && (window.appPostvane?.insertText?.(compose, letter) ?? false);
    }
    const opened = kind === 'new' ? (window.appNotepad?.open?.() as WindowRecord | undefined) : win;
    const sheet = sheetOf(kind === 'new' ? 'notepad' : kind, opened);
    // A window closed in the meantime can leave a sheet that is no longer part of the document;
    // writing there would be lost while the user is told that all went well.
    if (!opened || !sheet?.isConnected) return false;
    winManager.bringToTop(opened.id);
    writeOn(sheet, letter);
    return true;
  }

  // ── Somebody writes ──

  watch(kind: Paper, opened: WindowRecord): void {
    const sheet = sheetOf(kind, opened);
    if (!sheet || sheet.dataset.pinnetWatch) return;
    // The mark is kept on the element itself, so a second call for the same sheet adds no second
    // listener and each keystroke is handled once.
    sheet.dataset.pinnetWatch = '1';
    sheet.addEventListener('input', () => {
      appPinnet.resetIdleTimer();
      this.onTyping(kind, opened, textOn(sheet));
    });
  }

  /** Its famous question. Once is enough. */
  onTyping(kind: Paper, win: WindowRecord, text: string): void {
    // An option that was never set counts as consent; only an explicit false forbids the question.
    // isFirstTime comes last, so it is not even asked while another condition fails.
    if (!isBeginning(text) || appPinnet.opt('letters') === false || !mayRemark() || !isFirstTime('letter')) return;
    const never = () => {
      window.pinnetOptions?.set('letters', false);
      appPinnet.speak('Понял. Больше про письма не спрашиваю. Буду читать молча. То есть не буду читать!', [], '🤫');
    };
    appPinnet.speak(
      'Похоже, вы пишете письмо! Помочь?',
      [
        { text: '▶ Да, помогите', action: () => this.startWizard({ kind, win }) },
        { text: '• Спасибо, я по-своему' },
        { text: '• Больше не спрашивайте', action: never },
      ],
      '✍️',
      15_000,
      { about: win.id },
    );
  }

  onDiscarded(_app: string, name?: string): void {
    if (!appPinnet.visible) return;
    appPinnet.flash('panic-shake', 900);
    // In the quiet mode it still shakes, but says nothing.
    if (appPinnet.annoyance === 'quiet') return;
    appPinnet.speak(
      `Вы не стали сохранять «${escape(name || 'Безымянный')}»?! ...Ладно. Значит, так было нужно. Но в следующий раз — <strong>Ctrl+S</strong>.`,
      [],
      '😱',
      8000,
    );
  }

  // ── Its diary ──

  diary(id: string): boolean {
    return window.pinnetTalk?.diary(id) ?? false;
  }

  diaryText(): string {
    return diaryText(window.pinnetTalk?.state.diary ?? []);
  }

  writeDiaryFile(): boolean {
    const { pinnetTalk } = window;
    return pinnetTalk !== undefined && writeDiaryFile(pinnetTalk.state);
  }
}

export const pinnetLetters = new PinnetLetters();
window.pinnetLetters = pinnetLetters;

// Tells the class about each opened window on which a letter can be written; the others are passed
// over.
onWindowOpened((id) => {
  const opened = winManager.windows.get(id);
  const paper = paperIn(id);
  if (opened && paper) pinnetLetters.watch(paper, opened);
});
