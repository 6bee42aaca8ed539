/*
 * Gathers the help on everything that goes over the telephone line: dialing up, web pages, mail,
 * instant messages, chat channels and calls to stations. The topics describe one shared resource
 * from several sides, for the text says that the flat has a single telephone, so the internet must
 * hang up before Dialmere can call. Each topic pairs a Russian and an English body, and each names
 * the programs it covers in a programs list. The anchors in the bodies carry the same data-run
 * names in both languages, so either reader is led to the same program.
 */
import type { HelpBook } from '../books.ts';

/**
 * A program name in a programs list and a data-run link are separate things. The internet topic
 * links to both 'voyant' and 'dialup' but lists only 'dialup', while 'voyant' is listed under web;
 * in the same way 'skyglass' is listed there without an anchor of its own. Keep both places in
 * step when a program is renamed. The two bodies of a topic are written for their readers and need
 * not match row by row: the Russian chat table has five rows and joins #noch, the English one has
 * four and joins #porch. Adding a row to one therefore does not call for one in the other.
 */
export const talkingBook: HelpBook = {
  title: ['Сеть, письма и разговоры', 'The Net, Letters and Talk'],
  topics: [
    {
      id: 'internet',
      programs: ['dialup'],
      title: ['Дозвониться до сети', 'Getting Connected'],
      keywords: [
        'интернет, модем, провайдер, удалённый доступ, нет связи',
        'internet, modem, provider, dial-up, offline, connection',
      ],
      content: [
        `<p>Пока вы не вешали трубку сами, сеть уже есть: открывайте <a data-run="voyant">Voyant</a> и смотрите. Если он говорит, что связи нет:</p>
        <ol>
          <li>Откройте <a data-run="dialup">Удалённый доступ</a> и выберите провайдера.</li>
          <li>Нажмите <b>Подключиться</b>. Модем наберёт номер и запоёт. Это хороший признак.</li>
        </ol>
        <p>Значок у часов покажет, сколько вы в сети. Правая кнопка на нём предложит <b>Отключиться</b>.</p>
        <p>Занято? Галочка <b>Перезванивать, если занято</b> наберёт за вас.</p>`,
        `<p>Unless you have hung up, the net is there: open <a data-run="voyant">Voyant</a> and look around. If it says that there is no connection:</p>
        <ol>
          <li>Open <a data-run="dialup">Dial-Up Connection</a> and choose a provider.</li>
          <li>Press <b>Connect</b>. The modem dials and begins to sing. That is a good sign.</li>
        </ol>
        <p>The picture by the clock tells how long you have been connected; its right-click menu has <b>Disconnect</b>.</p>
        <p>Is the line busy? Tick <b>Redial while busy</b>, and the modem does the waiting.</p>`,
      ],
    },
    {
      id: 'web',
      programs: ['voyant', 'skyglass'],
      title: ['Погулять по страницам', 'Walking the Web'],
      keywords: ['Voyant, браузер, адрес, поиск, избранное, сайт', 'Voyant, browser, address, search, favorites, site'],
      content: [
        `<p>Страницы показывает <a data-run="voyant">Voyant</a>. Синие подчёркнутые слова ведут дальше.</p>
        <ol>
          <li>Знаете адрес? Наберите его вверху и нажмите <b>Enter</b>.</li>
          <li>Не знаете? Кнопка <b>Поиск</b> спросит Lookwell.</li>
          <li>Забрели не туда? <b>Назад</b>.</li>
        </ol>
        <p>Хорошее место положите в <b>Избранное</b>. Гостевые книги любят, когда в них пишут, и отвечают.</p>`,
        `<p><a data-run="voyant">Voyant</a> shows the pages. Blue underlined words lead on.</p>
        <ol>
          <li>You know an address? Type it at the top and press <b>Enter</b>.</li>
          <li>You do not? The button <b>Search</b> asks Lookwell.</li>
          <li>Lost? <b>Back</b>.</li>
        </ol>
        <p>Put a good place into <b>Favorites</b>. Guestbooks like to be written in, and they answer.</p>`,
      ],
    },
    {
      id: 'mail',
      programs: ['postvane'],
      title: ['Написать письмо', 'Writing a Letter'],
      keywords: ['почта, письмо, Postvane, адресная книга, черновики', 'mail, letter, Postvane, address book, drafts'],
      content: [
        `<p>Письма живут в <a data-run="postvane">Postvane Express</a>.</p>
        <ol>
          <li>Нажмите <b>Создать</b>. В строке <b>Кому</b> хватит имени из адресной книги, например «Мишка».</li>
          <li>Напишите, о чём хотите, и нажмите <b>Отправить</b> или Ctrl+Enter.</li>
        </ol>
        <p>Ответ приходит не сразу: человеку надо прочитать, подумать и найти клавиатуру. Можно выключить компьютер, письмо дождётся.</p>
        <ul>
          <li>Один вопрос на письмо получает лучший ответ.</li>
          <li>Незаконченное письмо лежит в <b>Черновиках</b>, а то, что написано без связи, ждёт её в <b>Исходящих</b>.</li>
        </ul>`,
        `<p>Letters live in <a data-run="postvane">Postvane Express</a>.</p>
        <ol>
          <li>Press <b>New Mail</b>. A name from the address book is enough for <b>To</b>.</li>
          <li>Write whatever you like and press <b>Send</b> or Ctrl+Enter.</li>
        </ol>
        <p>Answers take a while: somebody has to read, think and find the keyboard. You may switch the computer off, the letter will wait.</p>
        <ul>
          <li>One question in a letter gets the best answer.</li>
          <li>A letter that is not finished lies in <b>Drafts</b>; one written without a connection waits for it in the <b>Outbox</b>.</li>
        </ul>`,
      ],
    },
    {
      id: 'messenger',
      programs: ['pingle'],
      title: ['Поболтать с друзьями', 'Talking to Friends'],
      keywords: ['Pingle, пейджер, сообщения, друзья, номер', 'Pingle, messenger, messages, friends, number'],
      content: [
        `<p>В <a data-run="pingle">Pingle</a> видно, кто сейчас за компьютером. Дважды щёлкните по имени и пишите; <b>Enter</b> отправляет, Shift+Enter начинает новую строку.</p>
        <ul>
          <li>Зелёный у клавиатуры, жёлтый отошёл, красный занят, но прочтёт. Остальные ответят, когда вернутся.</li>
          <li>Кнопка <b>Pingle</b>, <b>Найти людей</b>: незнакомые, но интересные.</li>
          <li>Мигает значок у часов? Вам кто-то написал.</li>
        </ul>
        <p>Спрашивайте о чём угодно. Друзья запоминают, что вы рассказали.</p>`,
        `<p><a data-run="pingle">Pingle</a> shows who is at the computer now. Double-click a name and write; <b>Enter</b> sends, Shift+Enter begins a new line.</p>
        <ul>
          <li>Green is at the keyboard, yellow is away, red is busy but reads you. The others answer when they come back.</li>
          <li>The button <b>Pingle</b>, <b>Find Users</b> leads to people you do not know yet.</li>
          <li>Is the picture by the clock flashing? Somebody has written to you.</li>
        </ul>
        <p>Most of them speak Russian and try hard in English. Walt speaks nothing else and is glad of company.</p>`,
      ],
    },
    {
      id: 'chat',
      programs: ['relaycove'],
      title: ['Зайти на канал', 'Joining a Channel'],
      keywords: ['чат, Relaycove, канал, ник, анекдот', 'chat, Relaycove, channel, nick, joke'],
      content: [
        `<p>На каналах <a data-run="relaycove">Relaycove</a> разговаривают все сразу. Печатайте внизу.</p>
        <table>
          <tr><td>/list</td><td>какие есть каналы</td></tr>
          <tr><td>/join #noch</td><td>войти туда, где не спят</td></tr>
          <tr><td>/nick Имя</td><td>назваться иначе</td></tr>
          <tr><td>Tab</td><td>дописать чужой ник</td></tr>
          <tr><td>!анекдот</td><td>бот расскажет</td></tr>
        </table>
        <p>Начните с ника, и ответит именно этот человек. Двойной щелчок по нику справа открывает разговор наедине.</p>`,
        `<p>On the channels of <a data-run="relaycove">Relaycove</a> everybody talks at once. Type at the bottom.</p>
        <table>
          <tr><td>/list</td><td>shows the channels</td></tr>
          <tr><td>/join #porch</td><td>the one where English is spoken</td></tr>
          <tr><td>/nick Name</td><td>gives you another name</td></tr>
          <tr><td>Tab</td><td>completes a nick</td></tr>
        </table>
        <p>Begin with a nick, and that person answers. A double-click on a nick at the right opens a private talk.</p>`,
      ],
    },
    {
      id: 'terminal',
      programs: ['dialmere'],
      title: ['Позвонить на станцию', 'Calling a Station'],
      keywords: ['BBS, терминал, Dialmere, модем, ATDT', 'BBS, terminal, Dialmere, modem, ATDT'],
      content: [
        `<p>До сети люди звонили модемом друг другу. Многие так и не перестали. <a data-run="dialmere">Dialmere</a> наберёт номер:</p>
        <ol>
          <li>Нажмите кнопку с названием станции под экраном.</li>
          <li>Дальше выбирайте кнопками или печатайте номер пункта и <b>Enter</b>.</li>
        </ol>
        <p>Телефон в квартире один: если по нему идёт интернет, сначала повесьте трубку там. <b>ATH0</b> кладёт её здесь.</p>`,
        `<p>Before there was a net, people's modems called each other. Many have never stopped. <a data-run="dialmere">Dialmere</a> dials for you:</p>
        <ol>
          <li>Press the button with the name of a station below the screen.</li>
          <li>Then choose with the buttons, or type a number and press <b>Enter</b>.</li>
        </ol>
        <p>There is one telephone in the flat: if the internet is on it, hang up there first. <b>ATH0</b> hangs up here.</p>`,
      ],
    },
  ],
};
