/*
 * Draws the closing scene anew on each call, purely from the time since ending.t, so it keeps no
 * state of its own. The sky darkens, the messages fade in one by one, and the farewell follows.
 */
import type { UI } from '../ui.ts';

/** What the whole station writes in the minute after. */
const voices: readonly (readonly [who: string, text: string])[] = [
  ['Лёня', 'он вышел. у него уши. я не знаю, что пишут в журнал, когда так'],
  ['Тася', 'ОН ПРОСНУЛСЯ?? ставлю чайник. большой. он сам полез на плиту!'],
  ['Кестрин', 'машу всеми флажками сразу'],
  ['Орлек', 'тсс. слышу. новое сердечко. стучит ровно, без скрипа'],
  ['баба Нюша', 'шапочку довязала. на уши две дырки, как просили'],
  ['Зельна', 'выдала одеяло. без номерка. первый раз за сорок лет'],
  ['Людвиг', 'я не спал! я видел! ...кого видел?'],
  ['Гоша', 'бирку «хранить в тепле» повесил на дверь столовой. пусть все'],
  ['Сеня', 'а можно ему мой фонарик? он не дрожит, это я дрожал'],
  ['Тот самый Вессмарк', 'Расписание изменено. Поезд подождёт всех.'],
  ['ИНКУБАТОР', 'СМЕНА СДАНА. СПАСИБО. ТЕПЛО.'],
  ['Шнурок', 'гав'],
];
/**
 * Line number at (from 0) appears at 1 + at * 2.1, so the last of the twelve comes at 24.1 and the
 * farewell after 27.2.
 */
const every = 2.1;

/** One line after the other, over stars; it ends when somebody wants to go on. */
export function drawEnding(ui: UI, w: number, h: number): void {
  const { hud, ending } = ui;
  if (!ending) return;
  const t = ui.time - ending.t;
  // Reaches its full 0.82 after 1.64.
  hud.rect(0, 0, w, h, `rgba(5,7,20,${Math.min(0.82, t * 0.5)})`);
  hud.area(0, 0, w, h, () => {});
  // Rows shrink on low screens to leave room for the farewell: a height of 500 gives 310 / 12,
  // about 25.8.
  const row = Math.min(34, (h - 190) / voices.length);
  for (const [at, [who, text]] of voices.entries()) {
    const age = t - 1 - at * every;
    // Later lines are younger still, so none of them can be due.
    if (age < 0) break;
    hud.pen.globalAlpha = Math.min(1, age * 1.6);
    const left = Math.max(16, w / 2 - 300);
    hud.text(`${who}:`, left + 128, 46 + at * row, '#f0d890', { align: 'right', bold: true });
    hud.text(text, left + 138, 46 + at * row, '#ffffff');
  }
  // The pen is shared; without this the farewell and the button would take on the fading of the
  // last line.
  hud.pen.globalAlpha = 1;
  const isOver = t > 2 + voices.length * every;
  if (isOver) {
    hud.text('LumewayO', w / 2, h - 128, '#f0d890', { align: 'center', size: 30, bold: true });
    hud.text('спасибо, что дошли. сервер не выключается, заходите ещё', w / 2, h - 92, '#c8d0e0', { align: 'center' });
  }
  // Works from the beginning, so the scene can be skipped; only its label changes at the end.
  hud.button(w / 2 - 90, h - 58, 180, 30, isOver ? 'Остаться на станции' : 'Дальше', true, () => ui.closeEnding());
}
