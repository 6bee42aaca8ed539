/*
 * Draws the startup menu on a text screen and turns keys, or the end of a countdown, into one
 * StartChoice for the caller. Step-by-step confirmation opens a second screen that builds the
 * choice from its answers. Each screen has its own Lifetime, which holds its frame and keys, and
 * ends it before handing on.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../../lib/make.ts';
import { TextScreen } from '../firmware/text-screen.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import { answerKeys, choice, keys, menuTitle, questions, remaining } from './texts.ts';

export interface StartChoice {
  mode: 'normal' | 'safe' | 'prompt';
  log?: boolean;
}

/**
 * 'steps' is no way to start but leads to the questions; the other choices go to the caller as
 * they are.
 */
const entries: readonly { label: TextPair; choice: StartChoice | 'steps' }[] = [
  { label: ['Обычный запуск', 'Normal'], choice: { mode: 'normal' } },
  { label: ['Запуск с протоколом (\\BOOTLOG.TXT)', 'Logged (\\BOOTLOG.TXT)'], choice: { mode: 'normal', log: true } },
  { label: ['Безопасный режим', 'Safe mode'], choice: { mode: 'safe' } },
  { label: ['Пошаговое подтверждение', 'Step-by-step confirmation'], choice: 'steps' },
  { label: ['Только командная строка', 'Command prompt only'], choice: { mode: 'prompt' } },
];
const secondsToChoose = 30;

/** Shows the menu over `parent` and hands back how the user wants the machine to start. */
export function showStartupMenu(parent: HTMLElement, onChosen: (choice: StartChoice) => void): void {
  const life = new Lifetime();
  const frame = make('div', 'bios-screen active');
  parent.append(frame);
  life.onEnd(() => frame.remove());
  const screen = new TextScreen(frame);

  let chosen = 0;
  let secondsLeft = secondsToChoose;
  const draw = () => {
    screen.clear();
    const title = inLanguage(menuTitle);
    screen.put(2, 1, title, 'bright');
    screen.put(2, 2, '='.repeat(title.length));
    entries.forEach(({ label }, index) => {
      screen.put(4, 4 + index, ` ${index + 1}. ${inLanguage(label)} `, index === chosen ? 'inverse' : '');
    });
    screen.put(2, 11, `${inLanguage(choice)} ${chosen + 1}`);
    if (secondsLeft > 0) screen.put(40, 11, `${inLanguage(remaining)} ${secondsLeft}`);
    screen.put(0, 24, inLanguage(keys));
  };
  const choose = (wanted: StartChoice | 'steps') => {
    // The menu's frame, keys and clock must be gone before the next screen or the start takes
    // over, else the countdown could choose a second time.
    life.end();
    if (wanted === 'steps') askStepByStep(parent, onChosen);
    else onChosen(wanted);
  };
  const move = (index: number) => {
    // Adding the length lets the choice wrap upwards: from 0 it goes to (-1 + 5) % 5 = 4.
    chosen = (index + entries.length) % entries.length;
    secondsLeft = 0; // Whoever is choosing needs no clock.
    draw();
  };

  listen(life, ({ key, shiftKey }) => {
    if (key === 'ArrowUp') move(chosen - 1);
    else if (key === 'ArrowDown') move(chosen + 1);
    else if (entries[Number(key) - 1]) move(Number(key) - 1);
    else if (key === 'Enter') choose(entries[chosen]!.choice);
    else if (key === 'F5') choose({ mode: shiftKey ? 'prompt' : 'safe' });
    else if (key === 'F8' && shiftKey) choose('steps');
  });
  life.every(1000, () => {
    // Zero here means that a key has stopped the clock. A countdown that runs out chooses at once,
    // further down.
    if (secondsLeft === 0) return;
    secondsLeft--;
    if (secondsLeft === 0) choose(entries[chosen]!.choice);
    else draw();
  });
  draw();
}

/** Asks before each part of the start whether it is wanted. */
function askStepByStep(parent: HTMLElement, onChosen: (choice: StartChoice) => void): void {
  const life = new Lifetime();
  const frame = make('div', 'bios-screen active');
  parent.append(frame);
  life.onEnd(() => frame.remove());
  const screen = new TextScreen(frame);
  const answers: boolean[] = [];
  let line = screen.print();
  const ask = () => {
    // The number of answers given so far is the index of the next question.
    line = screen.print(`${inLanguage(questions[answers.length]!)} ${inLanguage(answerKeys)}? `);
  };
  const answer = (yes: boolean) => {
    answers.push(yes);
    line.append(inLanguage(yes ? ['Да', 'Y'] : ['Нет', 'N']));
    if (answers.length < questions.length) {
      ask();
      return;
    }
    life.end();
    // Read by place, so this must match the order of `questions`: the second answer is the log,
    // the fifth the graphical interface, the sixth its drivers. No to the fifth gives 'prompt'
    // whatever the sixth says.
    const [, log = false, , , graphical, drivers] = answers;
    onChosen({ mode: graphical ? (drivers ? 'normal' : 'safe') : 'prompt', log });
  };
  listen(life, ({ key, code }) => {
    // `code` names the place of the key, so Y and N also work in a Russian layout.
    if (key === 'Enter' || code === 'KeyY') answer(true);
    else if (key === 'Escape' || code === 'KeyN') answer(false);
  });
  ask();
}

/** While these screens are shown, no key reaches what lies behind them. */
function listen(life: Lifetime, act: (event: KeyboardEvent) => void): void {
  const onKey = (event: KeyboardEvent) => {
    event.preventDefault();
    // This also keeps the Enter that chose the steps from answering the first question.
    event.stopImmediatePropagation();
    act(event);
  };
  window.addEventListener('keydown', onKey, { capture: true, signal: life.signal });
}
