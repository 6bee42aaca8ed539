/*
 * Works out what the overlay shows at a given second: the chat, who has paid, and the goal.
 * Nothing is stored from one call to the next; the number of messages sent so far and two
 * yes-or-no facts decide the whole state. Those three values also form the key, by which a caller
 * can tell that two moments look the same.
 */
import type { ChatLine, OverlayState } from './overlay.ts';

/** When a neighbour has had enough of waiting. */
export const paidAt = 88.1;

/** Who writes what; a second line where the first one is too short for it. */
const messages: readonly (readonly [t: number, nick: string, text: string, more?: string])[] = [
  [-4, 'osen99', 'всем привет'],
  [-3, 'ne_poy', 'опять петь будет?'],
  [-2, 'sosed_snizu', 'слышу шаги'],
  [-1, 'LenaVKedah', 'не слышно ничего'],
  [2.6, 'Vova_Bas', 'слышно!'],
  [4.4, 'taksist7', 'слушаю с линии'],
  [6.8, 'LenaVKedah', 'ой, про любовь'],
  [9.4, 'osen99', 'кто она?'],
  [11.8, 'ne_poy', 'соседка сверху'],
  [14.2, 'Vova_Bas', 'завидую'],
  [16.8, 'LenaVKedah', 'мёд! на блюдце!'],
  [20.3, 'sosed_snizu', 'это он про ноту'],
  [21.9, 'osen99', 'про что?'],
  [23.6, 'sosed_snizu', 'сейчас узнаете'],
  [27, 'LenaVKedah', 'высоко ты, высокооо'],
  [30.4, 'taksist7', 'пассажир подпевает'],
  [33.3, 'ne_poy', 'куда он лезет'],
  [36.2, 'Vova_Bas', 'к ней'],
  [38.7, 'osen99', 'ну'],
  [40.3, 'LenaVKedah', 'НУ'],
  [41.7, 'sosed_snizu', 'не возьмёт'],
  [44.3, 'osen99', '…'],
  [45.4, 'sosed_snizu', 'и вот так три месяца', 'через пол'],
  [47.6, 'LenaVKedah', 'возьми её!!'],
  [49.3, 'ne_poy', 'а что такое вери плунти?'],
  [51.6, 'osen99', 'никто не знает'],
  [53.5, 'taksist7', 'никто не заказывал'],
  [56, 'Vova_Bas', 'дорого потому что'],
  [59, 'LenaVKedah', 'не такие, как вот мы((('],
  [62.9, 'ne_poy', 'шнур убери'],
  [65.3, 'sosed_snizu', 'знаю этот шнур', 'он у меня по люстре стучит'],
  [68, 'osen99', 'весь подъезд ждёт'],
  [70.8, 'taksist7', 'встали на обочине, ждём'],
  [74, 'LenaVKedah', 'сейчас точно возьмёт'],
  [77.5, 'Vova_Bas', 'я боюсь'],
  [79.7, 'ne_poy', 'он тоже'],
  [82.4, 'sosed_snizu', 'так. где мой кошелёк'],
  [85.6, 'LenaVKedah', 'НУУУУ'],
  [88.7, 'osen99', 'ЗАКАЗАЛИ'],
  [89.5, 'ne_poy', 'ЧТО ЭТО БУДЕТ'],
  [90.7, 'sosed_snizu', 'Берите уже её.'],
  [92, 'sosed_snizu', 'Сил нет ждать.'],
  [93.4, 'ne_poy', 'шнур'],
  [94.2, 'ne_poy', 'ШНУР!!'],
  [95.8, 'osen99', 'ААААА'],
  [96.6, 'Vova_Bas', 'ЭТО ОНА'],
  [97.3, 'LenaVKedah', 'ВЗЯЛ'],
  [98.2, 'taksist7', 'пассажир плачет'],
  [99, 'ne_poy', 'ВЕРИ ПЛУНТИ'],
  [99.8, 'Vova_Bas', 'слышу без компьютера', 'я в шестом доме'],
  [101, 'osen99', 'дышать-то когда'],
  [102.4, 'sosed_snizu', 'люстра'],
  [103.4, 'sosed_snizu', 'была'],
  [104.2, 'LenaVKedah', 'я тоже плачу'],
  [106, 'sosed_snizu', 'Спасибо.'],
  [108.4, 'taksist7', 'скидываемся'],
];

/** Half a dozen lines: one watches him, not them. */
const highest = 404;
/** The newest line stands at the bottom. */
function chatAt(count: number): ChatLine[] {
  // Goes from the newest line upwards and stops when the next would pass the upper edge. Single
  // lines take 18, so six fit: 516 - 6 * 18 = 408, and a seventh would stand at 390. With one
  // double line of 33 among them there is room for five.
  let y = 516;
  const lines: ChatLine[] = [];
  for (const [, n, m, more] of messages.slice(0, count).reverse()) {
    y -= more ? 33 : 18;
    if (y < highest) break;
    lines.push({ n, m, y, blue: n === 'sosed_snizu', ...(more && { more }) });
  }
  // They were gathered newest first; this puts them back in the order they were written.
  return lines.reverse();
}

/** Everything that stands over the picture, with a key that changes only when it does. */
export function overlayAt(t: number): { key: string; state: OverlayState } {
  // Needs the messages in rising order of time. Those with negative times are there from the
  // start, so the count is 4 at second 0; before the first message it is -1 + 1 = 0 and the chat
  // is empty.
  const count = messages.findLastIndex(([at]) => at <= t) + 1;
  const isPaid = t >= paidAt;
  const hasSong = t >= 30;
  // Whatever makes the state differ has to be in the key as well, or a change would go unnoticed.
  // At second 0 it reads "4 false false".
  return {
    key: `${count} ${isPaid} ${hasSong}`,
    state: {
      chat: chatAt(count),
      today: isPaid ? 'sosed_snizu 1000р (!)' : hasSong ? 'LenaVKedah 55р, taksist7 55р' : 'taksist7 55р',
      top: isPaid
        ? ['sosed_snizu 1000', 'batya_1961 300', 'taksist7 255']
        : ['batya_1961 300', 'taksist7 255', 'LenaVKedah 210'],
      month: isPaid ? 'sosed_snizu' : 'batya_1961',
      goal: { text: 'На новую люстру соседу снизу', now: isPaid ? 2000 : 1000, of: 2000 },
    },
  };
}
