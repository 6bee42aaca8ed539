/*
 * Describes playing discs, song files and films, and setting the volume. One exported constant
 * holds it all; the module does no work beyond building that object when it is first loaded. Each
 * topic pairs Russian with English by array position, and its links keep the same commands in
 * both, so only the visible wording differs. Some topics link to several programs, for instance to
 * play a disc and then to copy its tracks, so code that handles a click has to read the command
 * from the clicked link and not from the topic.
 */
import type { HelpBook } from '../books.ts';

/**
 * Three sets of names meet here and must be kept apart: the id cd-player, the link command
 * cdplayer, and the programs entry ripwell, which covers the second program of that topic. A
 * command may also contain a space, as control sounds does, so the attribute value has to be taken
 * whole or split on purpose; cut at the first space it would lose which panel to open. The times
 * differ by program: Intro Play gives ten seconds to each track, so twelve tracks take two
 * minutes, while the arrows in the film player jump by five seconds. The Russian and English
 * wording is not literal, but facts and links agree.
 */
export const listeningBook: HelpBook = {
  title: ['Музыка и фильмы', 'Music and Films'],
  topics: [
    {
      id: 'cd-player',
      programs: ['ripwell'],
      title: ['Послушать диск', 'Playing a Disc'],
      keywords: [
        'компакт-диск, лазерный проигрыватель, Ripwell, порядок дорожек',
        'compact disc, CD player, Ripwell, play list',
      ],
      content: [
        `<p>Диск уже в дисководе? <a data-run="cdplayer">Откройте проигрыватель</a> и нажмите <b>Играть</b>.</p>
        <ul>
          <li><b>Диск</b>, <b>Порядок и названия</b>: уберите песни, которые не любите, и подпишите остальные. Проигрыватель узнает диск и в следующий раз.</li>
          <li><b>Параметры</b>, <b>По 10 секунд</b>: быстрый способ найти ту самую песню.</li>
        </ul>
        <p>Чтобы музыка осталась, когда диск придётся вернуть, <a data-run="ripwell">перепишите дорожки</a> в файлы. Они лягут в «Мои документы», папка «Моя музыка».</p>`,
        `<p>Is the disc in its drive? <a data-run="cdplayer">Open CD Player</a> and press <b>Play</b>.</p>
        <ul>
          <li><b>Disc</b>, <b>Edit Play List</b>: leave out the songs you do not like and name the others. The player will know the disc the next time.</li>
          <li><b>Options</b>, <b>Intro Play</b> plays ten seconds of each: a quick way to find that one song.</li>
        </ul>
        <p>Does the disc have to go back to a friend? <a data-run="ripwell">Copy its tracks</a> into files first. They go to My Music in My Documents.</p>`,
      ],
    },
    {
      id: 'tunebarrel',
      title: ['Собрать свои песни', 'Collecting Your Songs'],
      keywords: ['Tunebarrel, MP3, эквалайзер, обложки, радио', 'Tunebarrel, MP3, equalizer, skins, radio'],
      content: [
        `<p>Песни из файлов играет <a data-run="tunebarrel">Tunebarrel</a>. Кнопка <b>+ файл</b> кладёт песню в список, <b>+ адрес</b> ловит радио из сети, <b>сохранить</b> записывает список на диск.</p>
        <table>
          <tr><td>Пробел</td><td>играть и остановить</td></tr>
          <tr><td>Стрелки</td><td>влево и вправо перематывают, вверх и вниз меняют громкость</td></tr>
          <tr><td>K</td><td>другая обложка</td></tr>
          <tr><td>D</td><td>свернуть в полоску</td></tr>
        </table>`,
        `<p><a data-run="tunebarrel">Tunebarrel</a> plays songs from files. <b>+ file</b> puts a song on the list, <b>+ address</b> tunes in to a station on the Net, <b>save</b> writes the list to the disk.</p>
        <table>
          <tr><td>Space</td><td>plays and pauses</td></tr>
          <tr><td>Arrows</td><td>left and right wind the song, up and down change the volume</td></tr>
          <tr><td>K</td><td>another skin</td></tr>
          <tr><td>D</td><td>makes the window a narrow strip</td></tr>
        </table>`,
      ],
    },
    {
      id: 'video-player',
      title: ['Посмотреть фильм', 'Watching a Film'],
      keywords: ['видео, клип, AVI, проигрыватель', 'video, clip, AVI, media player'],
      content: [
        `<p>Дважды щёлкните по фильму в папке, и откроется <a data-run="mplayer">видеопроигрыватель</a>. Пробел останавливает и продолжает, стрелки прыгают на пять секунд.</p>
        <p>Нечего смотреть? Загляните на диск журнала в дисководе D: и в <a data-run="voyant">сеть</a>.</p>`,
        `<p>Double-click a film in its folder, and the <a data-run="mplayer">media player</a> opens. Space pauses and goes on, the arrows jump by five seconds.</p>
        <p>Nothing to watch? Look at the magazine's disc in drive D:, and on <a data-run="voyant">the Net</a>.</p>`,
      ],
    },
    {
      id: 'volume-control',
      programs: ['multimedia', 'sounds'],
      title: ['Тише или громче', 'Softer or Louder'],
      keywords: ['громкость, звук, выключить звук, звуки событий', 'volume, sound, mute, sound schemes'],
      content: [
        `<p>Щёлкните по динамику рядом с часами: ползунок меняет громкость всего компьютера. В <a data-run="sndvol">регуляторе громкости</a> у звуков системы и у программ есть свои ползунки.</p>
        <p>Надоел только звон при ошибках? Каждому событию можно <a data-run="control sounds">выбрать другой звук</a> или никакого.</p>`,
        `<p>Click the speaker beside the clock: its slider is for the whole computer. In <a data-run="sndvol">Volume Control</a> the system's sounds and the programs have sliders of their own.</p>
        <p>Is it only the ding that you are tired of? Each event can have <a data-run="control sounds">another sound</a>, or none.</p>`,
      ],
    },
  ],
};
