/**
 * Describes a cinema hall of 9 rows by 14 seats, both counted from 1, by arithmetic and a few
 * fixed remarks, with no stored state. site.ts draws its plan from these sizes and asks seatView
 * and isTaken about a seat.
 */
export const rows = 9;
export const seats = 14;

/** What can be said of a seat: how it sees, and who sits around it. */
export function seatView(row: number, seat: number): string {
  // With 14 seats the middle lies at 7.5, so seats 6 to 9 are less than 2 away, and seats 1, 2, 13
  // and 14 are more than 5.
  const fromMiddle = Math.abs(seat - (seats + 1) / 2);
  const special: Record<string, string> = {
    '7-12': 'Место мандаринового человека. Кресло до сих пор пахнет праздником.',
    '5-8': 'Впереди сидит шляпа. Под шляпой кто-то есть, но главное здесь шляпа.',
    '9-1': 'Место 14 из видеосалона «Космос». Скрипит на интересных местах.',
    '4-7': 'Лучшее место в зале. Забронировано с 1981 года, но хозяин опаздывает.',
  };
  const height =
    row <= 2
      ? 'Экран виден снизу вверх, как небоскрёб. Герои кажутся значительнее, чем играют.'
      : row <= 6
        ? 'Экран помещается в глаза целиком, и ещё остаётся место для субтитров.'
        : 'Над головой стрекочет проектор. К середине вы начинаете его понимать.';
  const side =
    fromMiddle > 5
      ? ' Сбоку все худые.'
      : fromMiddle < 2
        ? ' Выходить через шесть пар коленей, поэтому чай до сеанса не пейте.'
        : ' До прохода близко, до сюжета тоже.';
  // A remark for one seat replaces the general text whole.
  return special[`${row}-${seat}`] ?? height + side;
}

/** Seats that were sold before the visitor came. */
export const isTaken = (row: number, seat: number): boolean => (row * 31 + seat * 17 + row * seat) % 5 === 0;
