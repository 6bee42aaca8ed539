/*
 * Teaches the rules and controls of four card and mine games and a pinball table. Everything is
 * static text in one exported object, and the games' own behavior is only described, not set, so
 * changing a number here changes no game. The reverse matters more: when a game's scoring, timing
 * or keys change, the matching sentence has to be changed by hand in both languages. Each topic
 * opens with its goal and a link that starts the game, then gives rules as a list and, where
 * needed, keys. In each pair the Russian string stands first and the English one second.
 */
import type { HelpBook } from '../books.ts';

/**
 * Each id here equals the data-run command of its topic, and no topic sets programs. The figures
 * must agree with each other. In hearts, thirteen hearts at 1 point and the queen of spades at 13
 * make the 26 that a player can take in one hand; hands 4, 8 and 12 are the ones without passing.
 * In solitaire with Vegas scoring the deck costs 52 and a card earns 5, so eleven cards home bring
 * 55, a gain of 3, and all 52 bring 260, a gain of 208. The Russian minesweeper keywords hold two
 * spellings of one word so that either can be matched.
 */
export const gamesBook: HelpBook = {
  title: ['Карты, мины и пинбол', 'Cards, Mines and Pinball'],
  topics: [
    {
      id: 'solitaire',
      title: ['Косынка', 'Solitaire'],
      keywords: ['косынка, пасьянс, карты', 'solitaire, patience, cards'],
      content: [
        `<p>Соберите четыре масти, от туза до короля, в правом верхнем углу. <a data-run="solitaire">Сдать карты</a></p>
        <ul>
          <li>В столбцах карты кладут по убыванию: красную на чёрную, чёрную на красную.</li>
          <li>Пустой столбец занимает только король.</li>
          <li>Щелчок по колоде открывает новые карты.</li>
          <li>Двойной щелчок отправляет карту домой, правая кнопка отправляет всё, что можно.</li>
        </ul>
        <p>С клавиатуры: стрелки ведут рамку, <b>Пробел</b> берёт и кладёт карту, дважды подряд отправляет её домой.</p>
        <p>При счёте «На деньги» колода стоит 52 доллара, а каждая собранная карта приносит 5.</p>`,
        `<p>Collect the four suits, from ace to king, in the upper right corner. <a data-run="solitaire">Deal</a></p>
        <ul>
          <li>In the columns cards go down in order: red on black, black on red.</li>
          <li>Only a king may take an empty column.</li>
          <li>Click the deck to turn new cards.</li>
          <li>A double-click sends a card home, the right button sends all that can go.</li>
        </ul>
        <p>By keyboard: the arrows move a frame, <b>Space</b> takes a card and puts it down; pressed twice, it sends the card home.</p>
        <p>With Vegas scoring the deck costs 52 dollars, and each card that is home earns 5.</p>`,
      ],
    },
    {
      id: 'freecell',
      title: ['FreeCell', 'FreeCell'],
      keywords: ['FreeCell, пасьянс, номер игры', 'FreeCell, patience, game number'],
      content: [
        `<p>Все карты открыты, дело только за вами. <a data-run="freecell">Начать</a></p>
        <ul>
          <li>Справа вверху собираются масти, от туза до короля.</li>
          <li>Слева вверху четыре свободные ячейки, в каждой помещается одна карта.</li>
          <li>В столбцах карты кладут по убыванию, чередуя цвета. Пустой столбец примет любую.</li>
          <li>Щёлкните карту, потом место. Или просто перетащите её.</li>
          <li>Двойной щелчок кладёт карту в свободную ячейку, правая кнопка показывает карту целиком.</li>
        </ul>
        <p>Чем больше пустых мест, тем больше карт переходит за один раз. У каждой раздачи есть номер: сравните силы с друзьями.</p>`,
        `<p>All cards lie open; the rest is up to you. <a data-run="freecell">Begin</a></p>
        <ul>
          <li>The suits are collected at the upper right, from ace to king.</li>
          <li>At the upper left are four free cells for one card each.</li>
          <li>In the columns cards go down in order and in alternate colors. An empty column takes any card.</li>
          <li>Click a card, then a place. Or just drag it.</li>
          <li>A double-click puts a card into a free cell, the right button shows a covered card.</li>
        </ul>
        <p>The more places are empty, the more cards move at once. Every deal has a number, so you can compete with friends.</p>`,
      ],
    },
    {
      id: 'hearts',
      title: ['Червы', 'Hearts'],
      keywords: ['червы, карты, дама пик', 'hearts, cards, queen of spades'],
      content: [
        `<p>Берите как можно меньше очков: по одному за каждую черву и тринадцать за даму пик. <a data-run="hearts">Сесть за стол</a></p>
        <ul>
          <li>Сначала три карты отдают соседу; в каждой четвёртой раздаче карты остаются у вас.</li>
          <li>Начинает тот, у кого двойка треф. Нужно ходить в масть, если она есть.</li>
          <li>Взятку берёт старшая карта той масти, с которой зашли.</li>
          <li>С червы нельзя зайти, пока кто-нибудь не сбросил черву.</li>
          <li>Кто взял все 26 очков, не получает ничего, а остальные получают по 26.</li>
        </ul>
        <p>Когда кто-нибудь наберёт 100, побеждает тот, у кого меньше всех.</p>`,
        `<p>Take as few points as you can: one for each heart, and thirteen for the queen of spades. <a data-run="hearts">Take a seat</a></p>
        <ul>
          <li>First three cards go to a neighbor; in every fourth hand you keep yours.</li>
          <li>The 2 of clubs begins. Follow suit if you can.</li>
          <li>The highest card of the suit that was led takes the trick.</li>
          <li>Nobody may lead a heart until a heart has been thrown.</li>
          <li>Take all 26 points, and you get none, while the others get 26 each.</li>
        </ul>
        <p>When somebody reaches 100 points, the lowest score wins.</p>`,
      ],
    },
    {
      id: 'minesweeper',
      title: ['Сапёр', 'Minesweeper'],
      keywords: ['сапёр, сапер, мины, поле', 'minesweeper, mines, field'],
      content: [
        `<p>Откройте все клетки, под которыми нет мин. <a data-run="minesweeper">Выйти в поле</a></p>
        <ul>
          <li>Цифра говорит, сколько мин вокруг клетки.</li>
          <li>Правая кнопка ставит флажок, потом вопрос.</li>
          <li>Когда флажков вокруг цифры достаточно, нажмите на неё обе кнопки сразу (или среднюю): остальные клетки откроются.</li>
          <li>Лицо наверху начинает новую игру.</li>
        </ul>
        <p>С клавиатуры: стрелки, <b>Enter</b> открывает, <b>Пробел</b> ставит флажок.</p>`,
        `<p>Open every cell without a mine under it. <a data-run="minesweeper">Into the field</a></p>
        <ul>
          <li>A number tells how many mines are around its cell.</li>
          <li>The right button puts a flag, then a question mark.</li>
          <li>When a number has all its flags, press both buttons on it (or the middle one): the other cells open.</li>
          <li>The face above starts a new game.</li>
        </ul>
        <p>By keyboard: the arrows, <b>Enter</b> opens, <b>Space</b> puts a flag.</p>`,
      ],
    },
    {
      id: 'pinball',
      title: ['Пинбол', 'Pinball'],
      keywords: ['пинбол, шар, наклон стола', 'pinball, ball, tilt'],
      content: [
        `<p>Не дайте рыбе проглотить шар. <a data-run="pinball">К столу</a></p>
        <table>
          <tr><td>Z, левый Shift</td><td>левый флиппер</td></tr>
          <tr><td>/, правый Shift</td><td>правый флиппер</td></tr>
          <tr><td>Пробел</td><td>пружина: чем дольше держать, тем сильнее удар</td></tr>
          <tr><td>X, точка, стрелка вверх</td><td>подтолкнуть стол</td></tr>
          <tr><td>F2, F3</td><td>новая игра, пауза</td></tr>
        </table>
        <ul>
          <li>Попадание в жемчужину слева начинает задание. Мигающие стрелки показывают, куда бить; за выполненное повышают в звании.</li>
          <li>Все три жемчужины зажигают фонарь рыбы: потерянный шар вернётся ещё раз. Первые восемь секунд он возвращается и так.</li>
          <li>Три огня наверху поднимают уровень медуз. Флипперы переставляют огни.</li>
          <li>Три прохода по трубопроводу за один шар дают ещё один.</li>
          <li>Кто толкает стол слишком часто, остаётся без флипперов.</li>
        </ul>`,
        `<p>Do not let the fish swallow the ball. <a data-run="pinball">To the table</a></p>
        <table>
          <tr><td>Z, left Shift</td><td>left flipper</td></tr>
          <tr><td>/, right Shift</td><td>right flipper</td></tr>
          <tr><td>Space</td><td>the plunger: the longer you hold it, the harder it hits</td></tr>
          <tr><td>X, period, Up</td><td>nudge the table</td></tr>
          <tr><td>F2, F3</td><td>new game, pause</td></tr>
        </table>
        <ul>
          <li>Hit a pearl at the left to start a mission. The flashing arrows show where to aim; complete it to be promoted.</li>
          <li>All three pearls light the lure of the fish: a lost ball comes back once more. In the first eight seconds it does anyway.</li>
          <li>The three lights at the top raise the level of the jellyfish. The flippers move the lights.</li>
          <li>Three trips through the pipeline with one ball earn another.</li>
          <li>Nudge too often, and you lose the flippers.</li>
        </ul>`,
      ],
    },
  ],
};
