/*
 * Plain data for one video's page, with the film's own code kept out until it is asked for. The
 * Russian texts stand at the top level and english holds their counterparts, matched by field name
 * or, for chapters, by position alone. The viewers' thread is a flat list in which comment opens a
 * conversation and the answer entries after it carry it on, so the order of that list is what ties
 * a reply to its question.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Each chapter pairs a start time with a title, in rising order and inside duration: the last
 * begins at 105.6 of 112. The English chapters are bare titles, so both lists must keep the same
 * length and order; a chapter added between 13.2 and 21.4 needs its English title in third place
 * as well. Both line texts contain a strong element, so they are written as markup and not as
 * plain text. Dates are strings with the day first.
 */
export const video: VideoEntry = {
  id: 'vAntok0Rubl',
  title: 'Коплю на телевизор. Вы управляете этим стримом',
  description:
    'Октябрьский эфир, тогда ещё по кабелю на один подъезд. Кассету нашёл в ящике, ящик нашёл в коробке, коробку нашёл под телевизором. Условия простые: вы заказываете, я делаю. Цен я тогда не написал, и это была ошибка.',
  tags: ['стрим', 'телевизор', 'заказы', 'товрик', 'ёлка', 'коробка', 'ноль рублей'],
  channel: 'vantok',
  category: 'humour',
  added: '10.12.1999',
  duration: 112,
  favorited: 1873,
  views: 30254,
  rating: { average: 4.9, count: 794 },
  sound: 'Коплю на телевизор.mp3',
  stills: [27.4, 59.4, 107],
  chapters: [
    [0, 'Этот у меня один'],
    [13.2, 'Никого нет дома'],
    [21.4, 'Ёлка в кедах'],
    [28.8, 'Танцуй'],
    [46.4, 'Три посылки'],
    [71, 'Ведёт Товрик'],
    [78.6, 'Ничего не делайте'],
    [87.5, 'Шестьдесят рублей'],
    [98, 'Пульт'],
    [105.6, 'Посмейся'],
  ],
  notes: {
    mood: '📺',
    line: 'Считайте телевизоры. В каждой сцене на <strong>один</strong> больше.',
    end: 'Двадцать один процент! Осталось тридцать девять тысяч и место, куда его поставить.',
    draft:
      'Уважаемый Ванток!\nДенег нет. Есть телевизор, «Берёзка», показывает низ. Куда высылать?\nС уважением, зритель',
  },
  english: {
    title: 'Saving up for a TV. You control this stream',
    description:
      'The October broadcast, when it still went by cable to one staircase. I found the tape in a drawer, the drawer in a box, and the box under a television. The terms are simple: you order, I do it. I had not written down any prices, and that was a mistake.',
    chapters: [
      'It’s the only one I’ve got',
      'Nobody home',
      'A fir tree in sneakers',
      'Dance',
      'Three parcels',
      'Tovrik presents',
      'Do nothing',
      'Sixty roubles',
      'The remote',
      'Laugh',
    ],
    line: 'Count the televisions. In each scene there is <strong>one</strong> more.',
    end: 'Twenty-one per cent! That leaves thirty-nine thousand, and somewhere to put it.',
    draft:
      'Dear Vantok,\nI have no money. I have a television, a “Berezka”, it shows the lower half. Where shall I send it?\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'zina_remont',
      '10.12.1999',
      'Ванечка, милый, мы от чистого сердца, на радиорынке их всё равно под дождь выносят. Ещё девять есть, приезжай с тележкой.',
    ),
    answer('vantok', '10.12.1999', 'Я просил деньги. Рубли. На телевизор.'),
    answer('zina_remont', '10.12.1999', 'Так вот же телевизор!'),
    answer('vantok', '10.12.1999', 'Зинаида Фёдоровна, мне спать негде.'),
    answer('zina_remont', '11.12.1999', 'Ну давай я тебе кровать пришлю.'),
    comment(
      'inter_nat_12',
      '12.12.1999',
      'Здравствуйте, детский дом № 12, младшая группа. Мы видели. Если у вас лишние, нам бы один, хоть маленький, у нас на тридцать человек радио.',
    ),
    answer('vantok', '12.12.1999', 'Какой адрес? У меня их двенадцать.'),
    answer(
      'vantok',
      '13.12.1999',
      'Отвезли с Товриком. На каждую спальню и в столовую. Дети включили все сразу. Товрик плакал. Из накопленного оставили им на антенну.',
    ),
    answer('inter_nat_12', '13.12.1999', 'Мы теперь всей группой умеем моргать, как он.'),
    answer('vantok', '14.12.1999', 'Коплю дальше. Мне так даже легче.'),
    comment('sosed_za_stenoy', '15.12.1999', 'Смейся дальше. Привык.'),
  ],
  // The import runs only when load is called, so listing this entry doesn't pull in the film's
  // module. A static import at the top would undo that.
  load: async () => (await import('./film.ts')).film,
};
