/*
 * Holds a three-page phrase book for modems, as pairs of Russian and English text: the commands,
 * the sounds of a connection and manners on a board. The commands are the same in both halves, so
 * a search for one of them works in either language. No body has an icon key in square brackets,
 * so `readWriting` only chooses the language here. Both languages share one list of pages, which
 * lets the reader keep its page number when the language changes; a new page therefore needs both
 * texts.
 */
import type { Writing } from './document.ts';

/**
 * Commands stand in `<code>`, which splits the text for the search. `atm` finds two places on the
 * first page, `ATM0` and `ATM1`, whatever the case of the letters. `type book` finds nothing,
 * although the English page shows these words side by side, because each lies in its own piece of
 * text. The steps of the song are an `<ol>`, so the browser numbers them and a step can be added
 * without counting again. The reader tells the open document by comparing objects, so its menu
 * needs this very constant and not a copy.
 */
export const modem: Writing = {
  icon: 'dialmere',
  title: ['Модем: разговорник', 'The Modem: a Phrase Book'],
  author: ['Читатели «Playmoor», собрал Стас', 'Readers of "Playmoor", collected by Stas'],
  pages: [
    {
      subhead: ['Знакомство', 'Getting acquainted'],
      heading: ['Как с ним разговаривать', 'How to Talk to It'],
      body: [
        `<p>Модем понимает слова, которые начинаются на <code>AT</code>. Это от английского «внимание», и он правда внимателен, просто немногословен.</p>
        <table><tr><th>Вы ему</th><th>Он вам</th></tr>
        <tr><td><code>AT</code></td><td><code>OK</code>. Значит, слышит</td></tr>
        <tr><td><code>ATDT 555-03-47</code></td><td>набирает номер</td></tr>
        <tr><td><code>ATH0</code></td><td>кладёт трубку</td></tr>
        <tr><td><code>ATM0</code></td><td>молчит, пока звонит. <code>ATM1</code> опять поёт</td></tr>
        <tr><td><code>ATZ</code></td><td>забывает всё, что вы наговорили</td></tr></table>
        <p>Проще всего говорить с ним через <b>Dialmere</b>. Наберите там <code>BOOK</code>: появится телефонная книжка.</p>`,
        `<p>A modem understands words that begin with <code>AT</code>. It stands for "attention", and it does pay attention; it just does not say much.</p>
        <table><tr><th>You say</th><th>It says</th></tr>
        <tr><td><code>AT</code></td><td><code>OK</code>. So it hears you</td></tr>
        <tr><td><code>ATDT 555-03-47</code></td><td>dials the number</td></tr>
        <tr><td><code>ATH0</code></td><td>puts the receiver down</td></tr>
        <tr><td><code>ATM0</code></td><td>dials in silence. <code>ATM1</code> makes it sing again</td></tr>
        <tr><td><code>ATZ</code></td><td>forgets everything you told it</td></tr></table>
        <p>The easiest way to talk to it is <b>Dialmere</b>. Type <code>BOOK</code> there and you get the telephone book.</p>`,
      ],
    },
    {
      subhead: ['Слух', 'By ear'],
      heading: ['Что он поёт', 'What It Sings'],
      body: [
        `<p>По песне модема слышно, как пройдёт вечер. Слушайте по куплетам.</p>
        <ol><li><b>Ровный гудок.</b> Линия свободна. Мама не говорит с тётей Верой.</li>
        <li><b>Щелчки или пиканье.</b> Он набирает. Не подсказывайте.</li>
        <li><b>Свист.</b> «Кто там?»</li>
        <li><b>Свист в ответ.</b> «Свои».</li>
        <li><b>Шипение с бульканьем.</b> Договариваются о скорости. Торгуются оба честно.</li>
        <li><b>Тишина.</b> Вы на месте. Или мама сняла трубку.</li></ol>
        <p>Опытные люди различают скорость на слух. Очень опытные слышат, какая погода на том конце.</p>`,
        `<p>The song of a modem tells you how the evening will go. Listen to it verse by verse.</p>
        <ol><li><b>An even tone.</b> The line is free. Mother is not talking to Aunt Vera.</li>
        <li><b>Clicks or beeps.</b> It is dialing. Do not prompt it.</li>
        <li><b>A whistle.</b> "Who is there?"</li>
        <li><b>A whistle back.</b> "Friends."</li>
        <li><b>Hissing and gurgling.</b> They agree on a speed. Both bargain fairly.</li>
        <li><b>Silence.</b> You have arrived. Or mother has picked up the receiver.</li></ol>
        <p>Experienced people hear the speed. Very experienced ones hear what the weather is like at the other end.</p>`,
      ],
    },
    {
      subhead: ['Хороший тон', 'Good manners'],
      heading: ['Как вести себя на чужой станции', "How to Behave on Somebody's Board"],
      body: [
        `<p>Станция стоит у человека дома. Часто под столом. Часто рядом с кроватью.</p>
        <ul><li>Звоните в те часы, что указаны. «С 0 до 6» значит, что в семь утра трубку снимет бабушка.</li>
        <li>Здоровайтесь. Машина не ответит, а хозяин прочтёт.</li>
        <li>Взяли файл, оставьте файл. Или хотя бы стихи.</li>
        <li>Не пишите ВСЁ БОЛЬШИМИ БУКВАМИ. Вас и так слышно, у вас же модем.</li>
        <li>Уходя, кладите трубку сами. Тот, кого отключили по времени, всю ночь думает, что его не любят.</li></ul>
        <p>Если на том конце долго молчат, подождите минуту. Иногда человек просто ищет очки.</p>`,
        `<p>A board stands in somebody's home. Often under the desk. Often beside the bed.</p>
        <ul><li>Call at the hours given. "From 0 to 6" means that at seven grandmother answers.</li>
        <li>Say hello. The machine will not answer, but its owner will read it.</li>
        <li>Take a file, leave a file. Or at least a poem.</li>
        <li>DO NOT WRITE LIKE THIS. We can hear you; you have a modem.</li>
        <li>Hang up yourself when you leave. People who were cut off lie awake and think that nobody likes them.</li></ul>
        <p>If the other end is silent for long, wait a minute. Sometimes a person is just looking for his glasses.</p>`,
      ],
    },
  ],
};
