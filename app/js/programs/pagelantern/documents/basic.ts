/*
 * Holds a three-page course in BASIC as plain data, each text a pair with Russian first and
 * English second. `readWriting` picks one half of each pair and turns `[stepbasic]` into a picture
 * if `Icons` has that key; `pageSheet` then draws one page of the result. Bodies are markup and
 * reach the sheet unescaped, while title, author, subhead and heading are escaped there, so tags
 * belong in bodies alone. The order of the pages matters, since the problem set on the second is
 * answered on the third.
 */
import type { Writing } from './document.ts';

export const basic: Writing = {
  icon: 'stepbasic',
  title: ['Бейсик на трёх страницах', 'BASIC on Three Pages'],
  author: ['Кружок при Доме пионеров, комната 12', 'The computer club, room 12'],
  pages: [
    {
      subhead: ['Страница для смелых', 'For the brave'],
      heading: ['Первая программа', 'Your First Program'],
      body: [
        `<p>[stepbasic]Откройте <b>Stepbasic</b>, сотрите всё, что там есть, и наберите:</p>
        <pre>10 PRINT "Я ТУТ"
20 GOTO 10</pre>
        <p>Нажмите <b>F5</b>. Машина будет говорить «я тут», пока вы ей не поверите. Остановить её можно клавишей <b>Esc</b>.</p>
        <p>Числа слева это номера строк. Мы ставим их через десять, потому что завтра между ними захочется что-нибудь вставить. Так всегда бывает.</p>`,
        `<p>[stepbasic]Open <b>Stepbasic</b>, delete what is there and type:</p>
        <pre>10 PRINT "I AM HERE"
20 GOTO 10</pre>
        <p>Press <b>F5</b>. The machine will say that it is here until you believe it. <b>Esc</b> stops it.</p>
        <p>The numbers on the left are the numbers of the lines. We count by tens, since tomorrow you will want to put something in between. It is always like that.</p>`,
      ],
    },
    {
      subhead: ['Страница для любопытных', 'For the curious'],
      heading: ['Машина спрашивает', 'The Machine Asks'],
      body: [
        `<pre>10 INPUT "СКОЛЬКО КОТОВ"; K
20 IF K = 0 THEN PRINT "СОЧУВСТВУЮ": END
30 FOR I = 1 TO K
40 PRINT "МЯУ "; I
50 NEXT I</pre>
        <p><code>INPUT</code> ждёт ответа. <code>IF</code> выбирает дорогу. <code>FOR</code> повторяет всё до <code>NEXT</code>.</p>
        <p>Ответьте «миллион» цифрами и сходите за чаем. Это называется «вычислительный эксперимент».</p>
        <p><b>Задача.</b> Пусть каждый третий кот говорит «гав».</p>`,
        `<pre>10 INPUT "HOW MANY CATS"; K
20 IF K = 0 THEN PRINT "I AM SORRY": END
30 FOR I = 1 TO K
40 PRINT "MEOW "; I
50 NEXT I</pre>
        <p><code>INPUT</code> waits for an answer. <code>IF</code> chooses a road. <code>FOR</code> repeats everything up to <code>NEXT</code>.</p>
        <p>Answer with a million, in figures, and go for a cup of tea. This is called a "numerical experiment".</p>
        <p><b>A problem.</b> Let every third cat say "woof".</p>`,
      ],
    },
    {
      subhead: ['Страница для хвастовства', 'For showing off'],
      heading: ['Машина рисует', 'The Machine Draws'],
      body: [
        `<pre>10 SCREEN 7
20 FOR R = 5 TO 95 STEP 3
30 CIRCLE (160, 100), R, R MOD 15 + 1
40 SOUND 200 + R * 6, 1
50 NEXT R</pre>
        <p>Покажите это тому, кто говорит, что вы целый день сидите просто так.</p>
        <p>Все двадцать слов бейсика перечислены по клавише <b>F1</b>, у каждого есть пример. В меню <b>Файл</b>, <b>Примеры</b> лежат программы побольше: снег, змейка, папоротник.</p>
        <p><i>Ответ к задаче: <code>35 IF I MOD 3 = 0 THEN PRINT "ГАВ": GOTO 50</code></i></p>`,
        `<pre>10 SCREEN 7
20 FOR R = 5 TO 95 STEP 3
30 CIRCLE (160, 100), R, R MOD 15 + 1
40 SOUND 200 + R * 6, 1
50 NEXT R</pre>
        <p>Show this to whoever says that you sit there all day for nothing.</p>
        <p>All twenty words of BASIC are listed under <b>F1</b>, each with an example. The menu <b>File</b>, <b>Samples</b> holds larger programs: snow, a snake, a fern.</p>
        <p><i>The answer: <code>35 IF I MOD 3 = 0 THEN PRINT "WOOF": GOTO 50</code></i></p>`,
      ],
    },
  ],
};
