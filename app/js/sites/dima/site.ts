/*
 * Renders a home page whose tabs, dancing figure and tune are worked by handlers attached to the
 * finished markup. renderSite writes the page with its first tab open, and
 * attachDimaWebmasterEvents finds the elements by the classes and data attributes written there,
 * so the two have to change together. The speed and the tune's flag are module variables, so a
 * page shown later takes up where the last one left off. Presses only set the speed; the frame
 * loop reads it and has paintBaby draw.
 */
import './dima.css';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { onPress } from '#kits/sites/press.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type BabySpeed, babySpeeds, paintBaby } from './dancing-baby.ts';

const baseUrl = siteAddress('dima');
const mail = `dima@${siteHosts.dima}`;
const hits = new HitCounter({ key: 'orvane_voyant_dima_hits', start: 1303, counts: 'first-showing' });

/**
 * The keys travel through data-tab from the link to showTab. Contents are functions, so a tab is
 * built when it is opened. 'about' has to exist, since renderSite opens with it.
 */
const tabs: Record<string, [title: string, content: () => string]> = {
  about: [
    'ОБО МНЕ',
    () =>
      '<h2>Привет, странник Сети!!!</h2><p>Меня зовут <b>Дима Соколов</b>, мне 17, я вебмастер. Живу в Москве, учусь в ' +
      '11-Б, в свободное от уроков время делаю странички, а в свободное от страничек уроки. Страничек больше.</p>' +
      `<h3>${webGif('pc')} Мой комп (собрал сам!!!)</h3><ul><li>Процессор 300, разогнан до 450. Мама говорит, гудит. Я ` +
      'говорю, думает.</li><li>Плата с 3 слотами памяти, в одном слоте ластик, чтобы не болталась.</li><li><b>Blazecard 2, ' +
      '12 МБ!!!</b> Копил с марта. Не ел в столовой 71 раз.</li><li>Модем 33.6 по кличке Соловей.</li><li>Корпуса нет. ' +
      'Корпус отняли за физику.</li></ul><p>Если у вас лишний корпус, пишите: ' +
      `<a href="mailto:${mail}">${mail}</a> (ящик свой, не папин!!!)</p>`,
  ],
  games: [
    'ИГРУШКИ',
    () =>
      `<h2>${webGif('joystick')} Во что рублюсь</h2><p><b>Voltgrave II.</b> Тактика для первой карты: сразу после старта ` +
      'налево, берёшь броню, прыгаешь на балку и ждёшь. Все бегут за рельсой мимо тебя. ВСЕ. Каждый раз. Я думал, догадаются ' +
      'к сентябрю.</p><p><b>Keepraid 3D.</b> Прошёл за 41 минуту, потому что в 42 приходит папа.</p><p><b>Gravemark 98.</b> ' +
      'Играю днём и при открытой двери. Это не страх, это вентиляция.</p><p>Ник в клубе: <b>SokoL[98]</b>. Второй SokoL без ' +
      'скобок не я, он мажет.</p>',
  ],
  photo: [
    'ФОТКИ',
    () =>
      `<h2>${webGif('camera')} Фотогалерея</h2><p>Сканер у Лёхи, Лёха на даче. Пока описания словами:</p><ol><li><b>Я и ` +
      'комп.</b> Я слева.</li><li><b>Кот Килобайт.</b> Вес 5 кг, сжатию не поддаётся.</li><li><b>Мой класс.</b> Света ' +
      'Круглова вторая справа. Просто вторая справа, без причины.</li><li><b>Закат.</b> Очень красивый. 16 цветов.</li></ol>',
  ],
  news: [
    'ЧТО НОВОГО',
    () =>
      `<h2>${webGif('new')} Новости странички</h2><p><b>24.11.98</b> Сделал ещё одну полоску из огня. Теперь их две!</p>` +
      '<p><b>20.11.98</b> Убрал фоновую музыку по просьбе посетителей. Вернул по своей просьбе.</p><p><b>15.11.98</b> ' +
      'Малыш!!! Качал три ночи. Танцует!!!</p><p><b>02.11.98</b> Счётчик перевалил за 1000. Спасибо вам и кнопке ' +
      '«Обновить».</p><p><b>01.09.98</b> Страничка открылась. Школа, к сожалению, тоже.</p>',
  ],
  links: [
    'ССЫЛКИ',
    () =>
      `<h2>${webGif('globe')} Куда сходить</h2><ul><li><a data-url="${siteAddress('playmoor', '/')}">Playmoor</a>: ` +
      `печатали моё письмо!!! (исправили все ошибки, обидно)</li><li><a data-url="${siteAddress('blazecard', '/')}">Blazecard` +
      `</a>: моя карта, смотрите и плачьте</li><li><a data-url="${siteAddress('lanternroom', '/')}">Lanternroom</a>: чат. Меня ` +
      `выгнали на неделю ЗА БОЛЬШИЕ БУКВЫ</li><li><a data-url="${siteAddress('pingle', '/')}">Pingle</a>: стучите, я там ` +
      `DimaWeb, большие буквы разрешены!!!</li><li><a data-url="${siteAddress('echomoss', '/')}">Echomoss</a>: для старых (после 20)</li>` +
      '<li>Страничка Светы Кругловой: не существует. Но я готов сделать. Бесплатно. Света, если ты это читаешь.</li></ul>',
  ],
};

/**
 * Narrows the text of a data-speed attribute to a known speed. A missing attribute becomes an
 * empty string and is refused, as are inherited names such as 'toString'.
 */
const isSpeed = (speed = ''): speed is BabySpeed => Object.hasOwn(babySpeeds, speed);
/**
 * The order in which presses on the figure step through the speeds. A speed added to babySpeeds
 * belongs here too, and among the labels in renderSite.
 */
const cycle: readonly BabySpeed[] = ['normal', 'chacha', 'turbo'];
/** Both last until the machine is started anew. */
let babySpeed: BabySpeed = 'normal';
let isTunePlaying = false;
/**
 * A function, so that both renderSite and the button's handler get the label for the flag as it is
 * at that moment.
 */
const midiLabel = () => (isTunePlaying ? '■ Выкл MIDI' : '► Вкл MIDI');

function attachDimaWebmasterEvents(shownIn: WindowRecord, container: HTMLElement): void {
  // Replaces the content and marks the chosen link. A name that is not in tabs leaves the content
  // empty.
  const showTab = (tab: string) => {
    const content = container.querySelector('.dima-content');
    if (content) content.innerHTML = tabs[tab]?.[1]() ?? '';
    for (const link of container.querySelectorAll<HTMLElement>('.dima-nav-link'))
      link.classList.toggle('is-chosen', link.dataset.tab === tab);
  };
  onPress(container, '.dima-nav-link', ({ dataset }) => {
    window.soundSys?.playClick();
    showTab(dataset.tab ?? 'about');
  });

  const markSpeed = () => {
    for (const button of container.querySelectorAll<HTMLElement>('.btn-baby-speed'))
      button.classList.toggle('is-pressed', button.dataset.speed === babySpeed);
  };
  onPress(container, '.btn-baby-speed', ({ dataset }) => {
    // An unknown speed changes nothing, and markSpeed then marks the old one again.
    if (isSpeed(dataset.speed)) babySpeed = dataset.speed;
    markSpeed();
  });
  // The markup comes without a pressed button, so the current speed, perhaps chosen on an earlier
  // showing, is marked once at the start.
  markSpeed();
  onPress(container, '.dima-baby', () => {
    const at = cycle.indexOf(babySpeed);
    // The remainder leads from the last back to the first: after 'turbo', (2 + 1) % 3 = 0 gives
    // 'normal'.
    const next = cycle[(at + 1) % cycle.length];
    // Clicks the button instead of setting babySpeed, so that the speed and its mark change in one
    // place.
    container.querySelector<HTMLElement>(`.btn-baby-speed[data-speed=${next}]`)?.click();
    const { appPinnet } = window;
    if (appPinnet?.visible)
      appPinnet.speak?.('Ха-ха, пощекотали 3D-малыша! Смотрите, как он лихо вертит бёдрами под MIDI!', [], '👶');
  });

  onPress(container, '.btn-dima-midi', (button) => {
    // Flipped first, because the label and the branch below both read the new value.
    isTunePlaying = !isTunePlaying;
    button.textContent = midiLabel();
    if (isTunePlaying) {
      window.soundSys?.playDimaMidi?.();
      shownIn.life.onEnd(() => stopTune()); // Without the page nobody could turn it off.
    } else stopTune();
  });

  const context = container.querySelector<HTMLCanvasElement>('.dima-baby')?.getContext('2d');
  let beat = 0;
  let turn = 0;
  if (context)
    pageLife(container).frames((seconds) => {
      // Looked up at every frame, so a press takes effect at once. As beat and turn are added up
      // step by step, a change of speed does not make the pose jump.
      const speed = babySpeeds[babySpeed];
      // The cap keeps a long pause from throwing the dance forward: after 5 seconds without a
      // frame, beat at normal speed grows by 0.1 × 1.9 = 0.19 and not by 9.5.
      beat += Math.min(seconds, 0.1) * 1.9 * speed;
      turn += Math.min(seconds, 0.1) * 0.5 * speed;
      // The sine makes the figure sway up to 0.9 radians, about 52 degrees, to either side and
      // never turn its back.
      paintBaby(context, beat, Math.sin(turn) * 0.9);
    });
}

/**
 * Does not touch the button: the press handler has already set its label, and a page shown later
 * takes it from the flag. Running it twice does no more than ask for silence again.
 */
function stopTune(): void {
  isTunePlaying = false;
  window.soundSys?.stopDimaMidi?.();
}

export const dimaSite: Site = {
  baseUrl,
  renderSite() {
    const links = Object.entries(tabs).map(
      ([tab, [title]]) =>
        `<a href="#" class="dima-nav-link${tab === 'about' ? ' is-chosen' : ''}" data-tab="${tab}">${title}</a>`,
    );
    // The keys go into data-speed and have to match babySpeeds, or isSpeed refuses the press.
    const speeds = { normal: 'Норм', chacha: 'Ча-ча-ча', turbo: 'ТУРБО' };
    const buttons = Object.entries(speeds).map(
      ([speed, label]) => `<button type="button" class="btn-baby-speed" data-speed="${speed}">${label}</button>`,
    );
    // The canvas is 110 pixels high, which gives paintBaby a unit of 11 pixels; its size can
    // change without touching the drawing code. The first tab's content is written here directly,
    // matching the link marked above.
    return (
      `<div class="dima"><center><h1>${webGif('flame', 2)} ДОМАШНЯЯ СТРАНИЧКА ДИМЫ ${webGif('flame', 2)}</h1>` +
      `${webGif('line-flame', 4)}<marquee scrollamount="5">ДОБРО ПОЖАЛОВАТЬ!!! Лучше всего смотреть в Voyant 5.0, 800×600, ` +
      '16 бит, сидя!!! Привет 11-Б!!! Света, это тебе: **********</marquee></center><div class="dima-columns"><div>' +
      `${links.join('')}<canvas class="dima-baby" width="84" height="110" title="Пощекотать"></canvas>` +
      `<div class="dima-speeds">${buttons.join('')}</div>` +
      `<button type="button" class="btn-dima-midi">${midiLabel()}</button></div>` +
      `<div class="dima-content">${tabs.about![1]()}</div></div><center>${webGif('line-construction', 4)}<p>` +
      `${webGif('construction', 2)}<br><b class="dima-blink">СТРАНИЧКА В РАЗРАБОТКЕ!</b> (с сентября)</p>` +
      `<p>Вы посетитель № ${counterDigits(hits.show())}<br><small>из них 900 это я проверял счётчик</small></p></center></div>`
    );
  },
  attachEvents: attachDimaWebmasterEvents,
};
