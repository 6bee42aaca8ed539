/*
 * Shows a countdown to 2000, a mock test of the computer's clock and a certificate that can be
 * saved. The page is one string built by renderY2K, and attachY2KEvents fills in the countdown and
 * wires the buttons. The test button runs a progress bar and then finishTest, which sets a flag
 * shared by the module and renders the page again. testBox reads that flag and offers the
 * certificate in place of the test, until a reload resets it.
 */
import './y2k.css';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { elsewhere } from '#kits/sites/elsewhere.ts';
import { onPress } from '#kits/sites/press.ts';
import { twoDigits } from '#lib/clock-text.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { siteDays } from './site-days.ts';

const baseUrl = siteAddress('y2k');
/**
 * Milliseconds. The progress bar and the finish both take their timing from it, so they stay in
 * step when it changes.
 */
const testTime = 1200;
/** Whether the machine has passed the test since it was started. */
let isCertified = false;
const certificateFile = 'Y2K_SERTIFIKAT.TXT';

/** What is left until the year 2000 on this day of 1998. */
export function timeLeft(now: Date): { days: number; hours: number; minutes: number; seconds: number } {
  // A copy, because setFullYear changes the date in place and the caller's must stay as it was.
  const then = new Date(now);
  // Whatever the real year, the count runs from the same day and time in 1998, so it starts over
  // each January and never reaches zero. On 31 December at 23:59:58 it shows 365 days, 0 hours, 0
  // minutes and 2 seconds.
  then.setFullYear(1998);
  const seconds = Math.max(0, Math.floor((new Date(2000, 0, 1).getTime() - then.getTime()) / 1000));
  return {
    days: Math.floor(seconds / 86_400),
    hours: Math.floor(seconds / 3600) % 24,
    minutes: Math.floor(seconds / 60) % 60,
    seconds: seconds % 60,
  };
}

/**
 * The verdict picks the label from verdicts and also becomes part of the cell's class, so a new
 * kind needs an entry there too.
 */
const things: readonly [thing: string, verdict: 'ok' | 'doubt' | 'doom', text: string][] = [
  ['Холодильник', 'ok', 'Не знает, какой сейчас год. Никогда не знал. Завидуем.'],
  ['Видеомагнитофон', 'ok', 'С 1994 года показывает 12:00. Проблема решена досрочно.'],
  ['Бухгалтерия', 'doubt', 'Начислит зарплату за 1900 год. По курсу 1900 года вы богаты.'],
  ['Пейджер', 'doubt', 'Пришлёт все поздравления, начиная с самых древних.'],
  ['Лифт', 'doubt', 'Решит, что не проходил осмотр сто лет. Второй подъезд уже так решил.'],
  ['Банкомат', 'doom', 'Списал бы с вас пеню за век, но вспомнит, что его ещё не изобрели.'],
  ['Бабушка', 'ok', 'Пережила три реформы и два гимна. Совместима.'],
  ['Микроволновка', 'ok', 'Пикнет.'],
  ['Сеть общежития', 'doom', 'Ляжет ровно в полночь. Но она всегда ложится в полночь, её Вадик выключает.'],
];
const verdicts = { ok: 'ГОТОВ', doubt: 'СЛЕДИТЬ', doom: 'МОЛИТЬСЯ' };

const advice = [
  'Распечатайте всё важное. Потом распечатайте, куда положили.',
  'Снимите наличные. Верните через день: кассирша тоже читала эту страницу.',
  'Запасите свечи, воду и один анекдот без электричества.',
  'В 23:59 переведите часы компьютера на 1972 год. Календарь там тот же, а забот меньше.',
  'Первого января не спешите звонить нам. Если телефон работает, вы уже знаете ответ.',
];

const certificate = () =>
  textOfLines([
    '+----------------------------------------------------+',
    '|                   СЕРТИФИКАТ                       |',
    '|      о готовности к двухтысячному году             |',
    '|                                                    |',
    '|  Настоящим подтверждается, что этот компьютер      |',
    '|  умеет считать до 2000 и не останавливается        |',
    '|  на 99, чтобы перевести дух.                       |',
    '|                                                    |',
    '|  Регистр 32h часов RTC:    19 -> 20    ИСПРАВЕН    |',
    '|  29 февраля 2000 года:     есть        ИСПРАВЕН    |',
    '|  Владелец:                 не проверялся           |',
    '|                                                    |',
    '|  Комитет «Час Ноль»        (печать от картошки)    |',
    '+----------------------------------------------------+',
  ]);

/**
 * The box has two forms with different controls: the save button and its notice exist only after
 * the test, the run button and bar only before it. That is why attachY2KEvents has to allow for
 * either being absent.
 */
function testBox(): string {
  if (isCertified) {
    return (
      `<div class="y2k-passed">${webGif('shield', 2)}<div><b>ТЕСТ ПРОЙДЕН</b><br>Часы перешагнули полночь 2000 года и не ` +
      'споткнулись. 29 февраля на месте.<br><button type="button" data-y2k="save">Получить сертификат</button> ' +
      '<span class="y2k-notice"></span></div></div>'
    );
  }
  return (
    '<p>Проверка переведёт часы компьютера на 31.12.1999 23:59:58, подождёт две секунды и вернёт всё как было. Закройте ' +
    'окна, отодвиньте чай.</p><p><button type="button" class="btn-y2k-run-test">Проверить мой компьютер</button></p>' +
    '<div class="y2k-progress"><span></span></div>'
  );
}

function renderY2K(): string {
  const rows = things.map(
    ([thing, verdict, text]) =>
      `<tr><td>${thing}</td><td class="is-${verdict}">${verdicts[verdict]}</td><td>${text}</td></tr>`,
  );
  const days = siteDays.map(
    ([day, sites, remark]) =>
      `<tr><td>${day}</td><td>${sites.map((site) => elsewhere(site, siteHosts[site])).join('<br>')}</td><td>${remark}</td></tr>`,
  );
  return (
    '<div class="y2k ring-site"><div class="y2k-tape"></div><h1>ЧАС НОЛЬ</h1><p class="y2k-sub">Общественный комитет по ' +
    'встрече двухтысячного года. Без паники, но с фонариком</p><div class="y2k-clock"></div>' +
    `<div class="y2k-box"><h2>${webGif('warn')} Тест часов</h2>${testBox()}</div>` +
    `<h2>Что будет с вашими вещами</h2><table>${rows.join('')}</table>` +
    `<h2>Какой сегодня день</h2><p>Члены комитета обошли Сеть с одним вопросом: какое у вас число? Ответы сведены в таблицу. Не пугайтесь и не ` +
    `переписывайте: ${elsewhere('knowlary', 'так устроена Сеть', '/wiki/netdays')}. До двухтысячного доберутся все, просто по очереди.</p><table>${days.join('')}</table>` +
    `<h2>Пять советов</h2><ol>${advice.map((each) => `<li>${each}</li>`).join('')}</ol>` +
    '<p>Нас спрашивают, что комитет станет делать 2 января. Спать. С третьего числа открываем подготовку к 2038-му.</p>' +
    `${webRing(baseUrl)}<div class="y2k-tape"></div></div>`
  );
}

const cell = (value: number, name: string) => `<span><b>${twoDigits(value)}</b>${name}</span>`;

function attachY2KEvents(shownIn: WindowRecord, container: HTMLElement): void {
  const clock = container.querySelector('.y2k-clock');
  // Timers started on this belong to the page, unlike those on shownIn.life, which belong to the
  // window.
  const life = pageLife(container);
  const showTime = () => {
    const { days, hours, minutes, seconds } = timeLeft(new Date());
    if (clock)
      clock.innerHTML = cell(days, 'дней') + cell(hours, 'часов') + cell(minutes, 'минут') + cell(seconds, 'секунд');
  };
  if (clock) {
    life.every(1000, showTime);
    // Drawn at once, because the timer first fires after a second and the clock would stand empty
    // until then.
    showTime();
  }
  onPress(container, '[data-y2k=save]', () => {
    const notice = container.querySelector('.y2k-notice');
    // The message appears only when saveText answers with a name, so a failed save is not reported
    // as done.
    const name = saveText(certificateFile, certificate());
    if (name && notice) notice.textContent = `${name} сохранён в «Мои документы». Повесьте над монитором.`;
  });
  const button = container.querySelector<HTMLButtonElement>('.btn-y2k-run-test');
  button?.addEventListener('click', () => {
    // Disabled for the length of the test, so a second press cannot start another bar and another
    // finish.
    button.disabled = true;
    button.textContent = 'Тестирование регистров RTC...';
    let progress = 0;
    const bar = container.querySelector<HTMLElement>('.y2k-progress > span');
    life.every(100, () => {
      // Each tick adds 100 / 12, about 8.33%, so twelve ticks of 100 ms fill the bar in 1200 ms.
      // The cap holds it at 100 if the timer ticks again before the page is replaced.
      progress = Math.min(100, progress + 100 / (testTime / 100));
      if (bar) bar.style.width = `${progress}%`;
    });
    // Set on the window, not the page, so that the test still finishes when the reader leaves the
    // page halfway through.
    shownIn.life.after(testTime, () => finishTest(shownIn));
  });
}

/** The result stands even if the reader has gone on to another page, which then stays. */
function finishTest(shownIn: WindowRecord): void {
  // Has to be set before renderPage, since testBox reads it while the new page is being built.
  isCertified = true;
  window.soundSys?.playDing();
  const { appVoyant } = window;
  // The page is rendered again only if the browser's current address still belongs to this site;
  // otherwise the certificate waits for the next visit.
  if (appVoyant?.identifyPageKey(appVoyant.currentUrl) === 'y2k') appVoyant.renderPage(shownIn, baseUrl);
}

export const y2kSite: Site = { baseUrl, renderSite: renderY2K, attachEvents: attachY2KEvents };
