// Date and time of the machine: the month, the clock in the taskbar, the time zone.
import { capital } from '../../lib/capital.ts';
import type { Lifetime } from '../../lib/lifetime.ts';
import { makeDrawn } from '../../lib/make.ts';
import { createSelect } from '../controls/create-select.ts';
import { createSpin } from '../controls/create-spin.ts';
import { make } from '../controls/make.ts';
import { addTexts, i18n, localeTag, showInLanguage, t } from '../texts.ts';
import { winManager } from '../windows.ts';
import { weeksOf } from './calendar.ts';
import { secondsText } from './clock.ts';

addTexts({
  'dateTime.title': ['Дата и время', 'Date/Time'],
  'dateTime.date': ['Дата', 'Date'],
  'dateTime.month': ['Месяц', 'Month'],
  'dateTime.year': ['Год', 'Year'],
  'dateTime.time': ['Время', 'Time'],
  'dateTime.own': [
    'Дату и время машина берёт у вашего компьютера; переводят их там.',
    'The machine takes the date and time from your computer; they are set there.',
  ],
  'dateTime.zone': ['Часовой пояс: {0}', 'Current time zone: {0}'],
});

const windowId = 'app_datetime';

/** A calendar to leaf through and a clock with hands. */
export function openDateTime(): void {
  const shown = winManager.createWindow({
    id: windowId,
    title: t('dateTime.title'),
    icon: 'date-time',
    width: 'auto',
    height: 'auto',
    isDialog: true,
  });
  if (shown.body.firstChild) return;
  const { life, body } = shown;
  const content = make('div', 'date-time');
  body.append(content);
  let draw = life.child();
  showInLanguage(life, () => {
    draw.end();
    draw = life.child();
    winManager.setTitle(windowId, t('dateTime.title'));
    const zone = make('p', 'date-time-zone', t('dateTime.zone', zoneName()));
    const close = make('button', 'is-default is-cancel', t('btn.close'));
    close.addEventListener('click', () => winManager.closeWindow(windowId));
    content.replaceChildren(
      group('dateTime.date', ...calendar(draw)),
      group('dateTime.time', ...clock(draw)),
      zone,
      make('p', 'date-time-zone date-time-own', t('dateTime.own')),
      make('div', 'dialog-buttons', close),
    );
  });
}

const group = (title: string, ...children: Node[]) =>
  make('fieldset', 'group', make('legend', '', t(title)), ...children);

function zoneName(): string {
  const parts = new Intl.DateTimeFormat(localeTag(), { timeZoneName: 'long' }).formatToParts(new Date());
  return parts.find(({ type }) => type === 'timeZoneName')?.value ?? '';
}

function calendar(life: Lifetime): Node[] {
  const now = new Date();
  let [year, month] = [now.getFullYear(), now.getMonth()];
  const grid = make('div', 'date-time-days');
  const nameOf = (date: Date, options: Intl.DateTimeFormatOptions) =>
    capital(date.toLocaleDateString(localeTag(), options));
  const show = () => {
    // 5 January 1998 was a Monday.
    const heads = Array.from({ length: 7 }, (_, day) => nameOf(new Date(1998, 0, 5 + day), { weekday: 'short' }));
    const today = year === now.getFullYear() && month === now.getMonth() ? now.getDate() : -1;
    const days = weeksOf(year, month).flat();
    grid.replaceChildren(
      ...heads.map((head) => make('b', '', head.slice(0, i18n.currentLang === 'en' ? 1 : 2))),
      ...days.map((day) => make('span', day === today ? 'is-today' : '', day ? String(day) : '')),
    );
  };
  const months = createSelect(
    {
      items: Array.from({ length: 12 }, (_, index) => ({
        label: nameOf(new Date(1998, index, 1), { month: 'long' }),
        value: String(index),
      })),
      value: String(month),
      width: 100,
      name: t('dateTime.month'),
      onChange: (value) => {
        month = Number(value);
        show();
      },
    },
    life,
  );
  const years = createSpin(
    {
      value: year,
      min: 1980,
      max: 2099,
      width: 60,
      name: t('dateTime.year'),
      onChange: (value) => {
        year = value;
        show();
      },
    },
    life,
  );
  show();
  return [make('div', 'date-time-month', months.element, years.element), grid];
}

function clock(life: Lifetime): Node[] {
  const face = makeDrawn('svg', { viewBox: '-60 -60 120 120', width: 120, height: 120, class: 'date-time-clock' });
  for (let minute = 0; minute < 60; minute++) {
    const big = minute % 5 === 0;
    const size = big ? 4 : 1;
    const angle = (minute * Math.PI) / 30;
    const [x, y] = [Math.sin(angle) * 54, -Math.cos(angle) * 54].map((at) => Math.round(at - size / 2));
    face.append(makeDrawn('rect', { x: x ?? 0, y: y ?? 0, width: size, height: size, class: big ? 'is-hour' : '' }));
  }
  const hands = [
    makeDrawn('path', { d: 'M0 8L-4 0L0 -32L4 0Z' }),
    makeDrawn('path', { d: 'M0 10L-3 0L0 -46L3 0Z' }),
    makeDrawn('path', { d: 'M0 12V-48', class: 'is-second' }),
  ] as const;
  face.append(...hands);
  const text = make('div', 'date-time-text sunken');
  const show = () => {
    const now = new Date();
    const [hours, minutes, seconds] = [now.getHours(), now.getMinutes(), now.getSeconds()];
    const angles = [(hours % 12) * 30 + minutes / 2, minutes * 6, seconds * 6];
    for (const [index, hand] of hands.entries()) hand.setAttribute('transform', `rotate(${angles[index]})`);
    text.textContent = secondsText(now);
  };
  show();
  life.every(1000, show);
  return [face, text];
}
