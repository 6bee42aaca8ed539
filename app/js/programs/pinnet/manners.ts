import type { AppPinnet } from './pinnet.ts';

/** Nobody reads a remark in less time. */
const unread = 4000;
const enough = 3;
let sentAway = 0;

/** Whoever sends one remark after the other away unread would rather have silence. It offers that, once. */
export function noticeDismissal(pinnet: AppPinnet, shownFor: number): void {
  sentAway = shownFor < unread ? sentAway + 1 : 0;
  if (sentAway !== enough || pinnet.annoyance !== 'normal') return;
  sentAway = Number.NEGATIVE_INFINITY;
  pinnet.speak(
    'Кажется, я сегодня не вовремя. Могу говорить, только когда позовёте. Мне правда нетрудно, я буду моргать.',
    [{ text: '▶ Да, помолчите', action: () => pinnet.setAnnoyance('quiet') }, { text: '• Нет, всё хорошо' }],
    '🤫',
    12_000,
  );
}
