export const kinds = {
  closed: 'Дело закрыто',
  stayed: 'Остался',
  home: 'Вернулся',
  window: 'Окно',
} as const;

interface Ending {
  id: string;
  title: string;
  kind: keyof typeof kinds;
  desc: string;
}

/** In the order in which a walker passes them. */
export const endings: readonly Ending[] = [
  { id: 'four', title: 'На счёт «четыре»', kind: 'closed', desc: 'Про «четыре» на дощечке не было места.' },
  { id: 'fire', title: 'Пятый у костра', kind: 'stayed', desc: 'Только до конца анекдота.' },
  { id: 'granny', title: 'Бабушка права', kind: 'home', desc: 'Никуда не ходил и жил долго. Одна рука всё ждёт.' },
  { id: 'fourteen', title: 'Пятнадцать', kind: 'closed', desc: 'Расширил лейтенанту числовой ряд.' },
  { id: 'register', title: 'Том второй', kind: 'stayed', desc: 'Буква «в» теперь лучше, чем у Маррика.' },
  { id: 'lift', title: 'Четырнадцатый этаж', kind: 'stayed', desc: 'Играет музыка. Кнопки «вниз» нет.' },
  { id: 'furrow', title: 'Само', kind: 'stayed', desc: 'Вспахано ровно. Почерк в журнале красивый.' },
  { id: 'name', title: 'Представился', kind: 'closed', desc: 'Ещё одна печка, небольшая. Дымок пробует голос.' },
  { id: 'noon', title: 'Полдень', kind: 'closed', desc: 'Сто метров по солнцу. Шуршит на ветру.' },
  { id: 'lunch', title: 'Вот только компот', kind: 'stayed', desc: 'Пообедал. Обедает. Будет обедать.' },
  { id: 'other', title: 'Обмен', kind: 'home', desc: 'Взял не своё. Оно обрадовалось.' },
  { id: 'bell', title: 'Иду, иду', kind: 'home', desc: 'В лавке Бартерова снова слышно, что кто-то вошёл.' },
  { id: 'pair', title: 'Пара', kind: 'home', desc: 'Две варежки на батарее. Далеко отсюда мёрзнут чьи-то пальцы.' },
  { id: 'chair', title: 'Стул', kind: 'window', desc: 'Теперь пишешь ты. Покороче, чтобы не испугать.' },
  { id: 'promise', title: 'Обещал вернуться', kind: 'window', desc: 'Вернулся. Бланка на это не нашлось.' },
  { id: 'open', title: 'После обеда', kind: 'window', desc: 'Пятница, пять минут седьмого.' },
];
