/*
 * Holds the comic manual of a kettle in four pages, as pairs of Russian and English text. The
 * bodies are mostly tables and lists, written as markup that goes into the sheet as it stands, so
 * a literal `<` or `&` in them has to be an entity. There are no icon keys in square brackets
 * here, so `readWriting` passes the chosen bodies on unchanged. The pages refer to each other by
 * number: the third step of the first boil sends the reader to page 3, which is the table of
 * troubles, so a page put in before it would make that step wrong.
 */
import type { Writing } from './document.ts';

/**
 * A search shows how the counts in the contents arise. In English, `lid` stands twice on the first
 * page (the table and the accountants), twice on the second (both in the step about closing it),
 * nowhere on the third and once on the fourth. The contents then read `1. Thank You for Buying
 * (2)` and `2. The First Boil (2)`, the third heading has no number, the fourth ends in (1), and
 * the total is 5. The `&nbsp;` inside `<u>` carries the underline a little past the name on both
 * sides.
 */
export const kettle: Writing = {
  icon: 'multimedia',
  title: ['Чайник «Рассвет-2». Паспорт', 'The Kettle "Sunrise 2". Owner\'s Manual'],
  author: ['Завод «Рассвет», цех № 3', 'Sunrise Works, Shop No. 3'],
  pages: [
    {
      subhead: ['Комплект поставки', 'In the box'],
      heading: ['Поздравляем с покупкой', 'Thank You for Buying'],
      body: [
        `<p>Вы приобрели чайник электрический «Рассвет-2». Чайник «Рассвет-1» просим не поминать.</p>
        <table><tr><th>Деталь</th><th>Штук</th></tr>
        <tr><td>Чайник</td><td>1</td></tr><tr><td>Крышка</td><td>1</td></tr>
        <tr><td>Шнур</td><td>1,2 м, хотелось 1,5</td></tr><tr><td>Свисток</td><td>1, запасной не нужен, поверьте</td></tr>
        <tr><td>Паспорт</td><td>1, вы его держите</td></tr></table>
        <p>Если деталей больше, чем в таблице, лишние верните. Бухгалтерия третий год ищет одну крышку.</p>
        <p>Ёмкость 1,7 литра, или восемь гостей, или один отчёт за квартал.</p>`,
        `<p>You have bought the electric kettle "Sunrise 2". Please do not mention "Sunrise 1".</p>
        <table><tr><th>Part</th><th>Number</th></tr>
        <tr><td>Kettle</td><td>1</td></tr><tr><td>Lid</td><td>1</td></tr>
        <tr><td>Cord</td><td>1.2 m; we had hoped for 1.5</td></tr><tr><td>Whistle</td><td>1; believe us, you need no spare one</td></tr>
        <tr><td>Manual</td><td>1; you are holding it</td></tr></table>
        <p>If there are more parts than the table says, please return the others. The accountants have been looking for one lid for three years.</p>
        <p>It holds 1.7 liters, or eight guests, or one quarterly report.</p>`,
      ],
    },
    {
      subhead: ['Порядок работы', 'How to use it'],
      heading: ['Первое кипячение', 'The First Boil'],
      body: [
        `<ol><li>Налейте воду. Не в это отверстие.</li>
        <li>Закройте крышку. Если крышка не закрывается, переверните её. Если не закрывается и теперь, это крышка от «Рассвета-1».</li>
        <li>Включите. Загорится лампочка. Если вместо лампочки загорелось другое, смотрите страницу 3.</li>
        <li>Отойдите. Чайник, на который смотрят, кипит на 40 % дольше (ГОСТ, приложение Б).</li>
        <li>Свисток сообщит о готовности вам, соседям и проходящим поездам.</li></ol>
        <p>Первую воду вылейте. Вторую на всякий случай тоже. К третьей вы будете готовы.</p>`,
        `<ol><li>Pour in water. Not into that opening.</li>
        <li>Close the lid. If it does not close, turn it over. If it still does not close, it is the lid of a "Sunrise 1".</li>
        <li>Switch it on. The lamp lights up. If something else lights up, see page 3.</li>
        <li>Go away. A watched kettle takes 40 % longer (national standard, annex B).</li>
        <li>The whistle tells you, your neighbors and passing trains that it is ready.</li></ol>
        <p>Pour the first water away. The second one too, to be safe. By the third you will be ready.</p>`,
      ],
    },
    {
      subhead: ['Неисправности', 'Troubles'],
      heading: ['Если чайник ведёт себя странно', 'If the Kettle Behaves Oddly'],
      body: [
        `<table><tr><th>Что видите</th><th>Почему</th><th>Что делать</th></tr>
        <tr><td>Не греет</td><td>Не включён</td><td>Включить</td></tr>
        <tr><td>Не греет, включён</td><td>Нет света</td><td>Пить квас</td></tr>
        <tr><td>Свистит без воды</td><td>Радуется</td><td>Налить воды, порадоваться вместе</td></tr>
        <tr><td>Свистит ночью</td><td>Это модем</td><td>Положить трубку</td></tr>
        <tr><td>Вода сладкая</td><td>Вы уже пили чай</td><td>Выпить ещё</td></tr>
        <tr><td>Накипь</td><td>Жизнь</td><td>Лимонная кислота</td></tr></table>
        <p><b>Внимание!</b> Не разбирайте чайник. Внутри нет ничего, что вам понравится.</p>`,
        `<table><tr><th>What you see</th><th>Why</th><th>What to do</th></tr>
        <tr><td>It does not heat</td><td>It is off</td><td>Switch it on</td></tr>
        <tr><td>It is on and does not heat</td><td>A power cut</td><td>Drink something cold</td></tr>
        <tr><td>It whistles without water</td><td>It is happy</td><td>Add water and be happy together</td></tr>
        <tr><td>It whistles at night</td><td>That is the modem</td><td>Put down the receiver</td></tr>
        <tr><td>The water is sweet</td><td>You have had tea already</td><td>Have another cup</td></tr>
        <tr><td>Scale</td><td>Life</td><td>Citric acid</td></tr></table>
        <p><b>Attention!</b> Do not take the kettle apart. There is nothing inside that you would like.</p>`,
      ],
    },
    {
      subhead: ['Гарантия', 'Warranty'],
      heading: ['Гарантийный талон', 'The Warranty Card'],
      body: [
        `<p>Завод отвечает за чайник двенадцать месяцев. Дальше вы отвечаете друг за друга.</p>
        <p>Гарантия не распространяется на чайники, которые:</p>
        <ul><li>использовались как грелка, копилка или аргумент;</li><li>упали с балкона, кроме случаев, когда упали удачно;</li><li>прислушивались к разговорам.</li></ul>
        <p>Проверил мастер ОТК <u>&nbsp;Гусев&nbsp;</u>. Гусева проверил мастер <u>&nbsp;Лебедев&nbsp;</u>.</p>
        <p><i>Если вы дочитали паспорт чайника до конца, напишите нам. Вы первый. Мы пришлём вам крышку.</i></p>`,
        `<p>The works answers for the kettle for twelve months. After that you answer for each other.</p>
        <p>The warranty does not cover kettles that:</p>
        <ul><li>served as a hot-water bottle, a money box or an argument;</li><li>fell off a balcony, unless they fell well;</li><li>listened to conversations.</li></ul>
        <p>Checked by inspector <u>&nbsp;Gusev&nbsp;</u>. Gusev was checked by inspector <u>&nbsp;Lebedev&nbsp;</u>.</p>
        <p><i>If you have read a kettle's manual to the end, write to us. You are the first. We will send you a lid.</i></p>`,
      ],
    },
  ],
};
