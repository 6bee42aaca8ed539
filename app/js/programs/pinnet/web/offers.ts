/*
 * Builds, for the sites it lists, a greeting with a sign and some options to choose from. The
 * entries are functions, so nothing is built or looked up until one is called for its page key. An
 * option made with option() runs its callback first, and appPinnet then speaks the text that came
 * back; a bare object with an action skips that second step. The callbacks click on the shown page
 * through press(), call the object a site or program keeps on window, or open an address. Those
 * window objects may be absent, so they are reached with ?. or tested first.
 */
import type { Reaction } from '#shell/neighbours/pinnet.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import { winManager } from '#shell/windows.ts';
import { appPinnet } from '../pinnet.ts';
import { blushFor } from '../system/pets.ts';
import { openPage, option, press } from './say.ts';

/**
 * A pair of text and sign: option() takes the second element in place of its own mood, so a failed
 * change shows this face and not 🕶️ or 🚀. Without as const it would be a plain string array, which
 * the callback's return type does not accept.
 */
const noDisplay = ['Не вышло: «Свойства экрана» сейчас недоступны.', '😕'] as const;
/**
 * press() puts the browser's content frame in front of this selector, so a button of the same
 * class elsewhere on the desktop is not hit.
 */
const toNotepad = '.btn-bookloft-open-notepad';
/**
 * Goes into attribute selectors that compare the whole value, so it must equal the data-src on the
 * page character for character.
 */
const dinosaurs = 'content/playmoor/FERNHUNT2.mp4';

/** Sites on which it can do something for the user. */
export const siteOffers: Partial<Record<PageKey, () => Reaction>> = {
  // The question about winning is passed as the fourth argument of option(), so it is offered
  // together with the first answer and not in the greeting.
  dima: () => ({
    mood: '🏠',
    text: 'Дима сам собрал компьютер. Корпуса у него нет, поэтому всё видно. Посмотрим?',
    actions: [
      option(
        '• Показать железо',
        '💻',
        () => {
          // The result of press() is not used: the text is spoken whether or not the tab was
          // found.
          press('.dima-nav-link[data-tab="about"]');
          return 'Процессор 300, разогнан до 450, в плате ластик, сверху <strong>Blazecard 2</strong>! Voltgrave II на таком летает. Иногда вместе с винтиками.';
        },
        [
          option('• А как он выигрывает?', '🎯', () => {
            press('.dima-nav-link[data-tab="games"]');
            return 'Первая карта: сразу налево, берёте броню, прыгаете на балку и ждёте. Все побегут за рельсой мимо вас. Я записал на листке.';
          }),
        ],
      ),
    ],
  }),
  knowlary: () => ({
    mood: '📖',
    text: 'Энциклопедия! Здесь есть всё, даже я. Про меня писали долго: я всё время поправлял запятые.',
    actions: [
      option('• Статья об Orvane', '🖥️', () => {
        // Looked up at the moment of the click, because the browser window may have been closed
        // since the balloon appeared. In that case nothing is navigated.
        const voyant = winManager.windows.get('app_voyant');
        if (voyant) window.appVoyant?.navigate(voyant, siteAddress('knowlary', '/wiki/orvane98'));
        return 'Открываю статью о лучшей операционной системе человечества — Quorvex Orvane!';
      }),
    ],
  }),
  bookloft: () => ({
    mood: '📖',
    text: 'Библиотека на чердаке. Книги простым текстом, загнутых уголков нет. Это я проследил.',
    actions: [
      option('• Открыть текст в «Блокноте»', '📝', () => {
        // Also narrows the type: currentWin can be passed on below because the condition has
        // tested it on this same constant.
        const voyant = window.appVoyant;
        // From the shelves, it takes the book that was read last.
        if (!press(toNotepad) && voyant?.currentWin) {
          // Reached when the shown page has no such button. The second press follows at once,
          // without a timer, so it relies on navigate() having put the book page into the document
          // by the time it returns.
          voyant.navigate(voyant.currentWin, siteAddress('bookloft', '/book'));
          press(toNotepad);
        }
        return 'Текст открыт в Блокноте! Теперь его можно редактировать или распечатать на матричном принтере!';
      }),
    ],
  }),
  playmoor: () => ({
    mood: '🎮',
    text: 'Журнал об играх. Держите лицо так, будто читаете про бухгалтерию.',
    actions: [
      option('• Ролик про динозавров', '🦖', () => {
        // The entry in the list is tried first, and the direct play button when press() reports no
        // match, so the two are not both clicked.
        const isListed = press(`.btn-playmoor-select-video[data-src="${dinosaurs}"]`);
        if (!isListed) press(`.btn-playmoor-play-direct[data-src="${dinosaurs}"]`);
        return '<strong>Fernhunt 2</strong>! Бур проходит и скалу, и план динозавра на вечер. А папоротник на Blazecard колышется каждым листиком отдельно.';
      }),
    ],
  }),
  hintcrypt: () => ({
    mood: '🔑',
    text: 'Коды к играм. Пользоваться ими нечестно. Вам какой?',
    actions: [
      option('• Для Gravemark 98', '⚡', () => {
        // The code stands here and again in the answer below; change both together. The void marks
        // the result of the copying as dropped on purpose.
        void window.appVoyant?.copyToClipboard('VOKRZ');
        return 'Код <strong>VOKRZ</strong> скопирован в буфер! Наберите его в Gravemark 98 прямо во время игры, в английской раскладке. Бесы будут очень разочарованы.';
      }),
      { text: '• Я сам пройду' },
    ],
  }),
  tunebarrel: () => ({
    mood: '🎵',
    text: 'Бочка музыки! А вы знали, что плеер можно позолотить?',
    actions: [
      option('• Позолотить и включить', '✨', () => {
        // The skin is chosen before the player opens, so it is already set when open() runs.
        window.appTunebarrel?.setSkin?.('gold');
        window.appTunebarrel?.open?.();
        return 'Золотой Hi-Fi плеер запущен! Звук льется с кристальной аудиофильской чистотой!';
      }),
      { text: '• Скромнее надо' },
    ],
  }),
  // The launch is a bare action: the balloon has no closing text of its own here, as the started
  // program is the answer.
  blazecard: () => ({
    mood: '🔥',
    text: 'Тут считают кадры в секунду. Я считаю проще: если не успел моргнуть, кадров хватает.',
    actions: [
      { text: '▶ Испытать видеокарту', action: () => appPinnet.launchProgram('benchmoor', 'appBenchmoor') },
      { text: '• Верю на слово' },
    ],
  }),
  pinnet: () => ({
    mood: '😊',
    text: 'Ой. Это сайт... про меня. Я тут ничего не трогал. Только перечитал. Восемь раз.',
    actions: [
      { text: '• Посмотреть гардероб', action: () => appPinnet.openWardrobeSite() },
      { text: '• Вы заслужили', action: () => window.pinnetTalk?.adjustAffinity(1) },
    ],
    // Kept as a callback, so that building the reaction does not by itself start the blush.
    onShow: () => blushFor(6000),
  }),

  decorama: () => ({
    mood: '🖼️',
    text: 'Обои и заставки! Глаза разбегаются. Мои собираются обратно минуты через две.',
    actions: [
      option('• Поставить зелёный дождь', '🕶️', () => {
        const site = window.decoramaSite;
        // Success must be truthy. A missing site, a missing method and a refusal all end in the
        // same noDisplay pair, and the view is refreshed just after a real change.
        if (!site?.applyScreensaver?.('glyphrain')) return noDisplay;
        site.refreshView?.();
        return 'Готово! Заставка «The Glyphrain Code» выбрана. Оставьте мышь в покое, и пойдёт зелёный дождь.';
      }),
      option('• Повесить туманность', '🚀', () => {
        const site = window.decoramaSite;
        // Follows the same path as the screensaver above: apply, leave with noDisplay on failure,
        // then refresh.
        if (!site?.applyWallpaper?.('nebulon')) return noDisplay;
        site.refreshView?.();
        return 'Обои «Nebulon» на рабочем столе. Туманность вместо бирюзы!';
      }),
      { text: '• Люблю бирюзу' },
    ],
  }),
  vordex: () => ({
    mood: '💬',
    text: 'Здесь переводят игры. Говорят, одного беса они перевели так, что он извинился.',
    actions: [
      option('• Русификатор Gravemark 98', '💾', () => {
        // The value returned is the file name shown to the user; a missing site or an empty result
        // chooses the other sentence.
        const file = window.vordexSite?.savePatch?.('VORDEX_GRAVEMARK98_RUS.TXT');
        return file
          ? `${file} лежит в «Мои документы\\Downloads». Коды там по-английски, игра других не понимает.`
          : 'Переводчики не отвечают. Наверное, ищут рифму к слову «бензопила».';
      }),
    ],
  }),
  gavelry: () => ({
    mood: '🔨',
    text: 'Аукцион! Я тут однажды почесался и купил шкаф.',
    actions: [
      option('• Поставить на Blazecard 2', '🔥', () => {
        // The bid is placed before the lot page is opened, and the page opens whatever the bid
        // returned. The result's own msg begins the answer.
        const result = window.gavelrySite?.placeBid?.('blazecard2');
        openPage('gavelry', '/lot?id=blazecard2');
        return result
          ? `${result.msg} У других участников стоят роботы, они перебивают на шаг.`
          : 'Аукцион не отвечает.';
      }),
      { text: '• Сижу неподвижно' },
    ],
  }),
  glitchpress: () => ({
    mood: '🕶️',
    text: 'Журнал хакеров. Говорите шёпотом и печатайте громко.',
    actions: [
      option('• Включить музыку', '🎧', () => {
        // Receives the button itself, or null when the page does not have it. Unlike press(), this
        // searches the whole document.
        window.glitchpressSite?.toggleChiptune?.(document.getElementById('btn-toggle-music'));
        appPinnet.enjoyMusic();
        return 'Восемь бит, три ноты, и я уже хакер!';
      }),
      option('• Статья про модем', '📝', () => {
        const site = window.glitchpressSite;
        // Without a site or an article of this id nothing is opened in Notepad; an article without
        // text opens as an empty one.
        const article = site?.getArticles?.().find(({ id }) => id === 'modem');
        if (article) window.appNotepad?.openWithContent?.(article.file, site?.articleText?.(article) ?? '');
        return 'Открыл. Строку инициализации вписывайте в свойства модема.';
      }),
    ],
  }),
  toonbarn: () => ({
    mood: '🍿',
    text: 'Мультфильмы прямо в окне! Чур, я в первом ряду.',
    actions: [
      option('• Включить серию', '🍿', () => {
        openPage('toonbarn', '/');
        // Gives the page opened above 700 ms to appear before its button is looked for. The answer
        // is spoken before that, and if there is still no button, press() clicks nothing.
        setTimeout(() => press('.toonbarn-btn-play'), 700);
        return 'Включаю. Звук погромче!';
      }),
      option('• Пусть Пуфка что-нибудь скажет', '☕', () => {
        // The same sentence is repeated in the answer, so the two must be changed together.
        window.toonbarnSite?.speakLine?.('pufka', 'Всё, начальник при деле. Пошли пить чай.');
        return '«Всё, начальник при деле. Пошли пить чай.» Лучший план на понедельник.';
      }),
      option('• Повесить кухню на стол', '🖼️', () =>
        window.toonbarnSite?.setWallpaper?.('kitchen')
          ? 'Готово! Вернуть старые обои можно в свойствах экрана.'
          : 'Обои не встали. Попробуйте кнопку на странице «Обои и звуки».',
      ),
    ],
  }),
  veilcase: () => ({
    mood: '👽',
    text: 'Секретный архив. Половина слов закрашена. Если хотите, я потру.',
    actions: [
      option('• Снять гриф', '🛸', () => {
        const site = window.veilcaseSite;
        // The tone depends on the code being accepted, while the case page opens either way.
        if (site?.tryCode?.('KAMPTUX')) site.playSpookyTone?.();
        openPage('veilcase', '/case?id=urals');
        return 'Полосы сняты во всех делах. Открыта особая папка 1947-URALS.';
      }),
      option('• Открыть досье', '📝', () => {
        const site = window.veilcaseSite;
        // Needs the archive to be decrypted already, which is what the option above asks the site
        // to do. Testing the Notepad method here as well lets the call below go without ?.
        if (!site?.decrypted || !window.appNotepad?.openWithContent)
          return ['Сначала снимите гриф: введите KAMPTUX в дешифраторе.', '🔒'];
        window.appNotepad.openWithContent('DOSSIER_1947.TXT', site.dossierText?.() ?? '');
        return 'Досье открыто. Никому не показывайте!';
      }),
      { text: '• Я ничего не видел' },
    ],
  }),
  ostler: () => ({
    mood: '🔧',
    text: 'Лаборатория оружия. Стойте за линией. Я стою за вами.',
    actions: [
      option('• Опыт с дисковой пилой', '⚡', () => {
        // The weapon and target are written into the site before the lab page opens, since a page
        // that reads them while it is drawn would miss a later change. The test is needed because
        // Object.assign throws on undefined.
        if (window.ostlerSite)
          Object.assign(window.ostlerSite, { labWeaponId: 'grav_sawblade', labTargetId: 'fast_zombie' });
        openPage('ostler', '/lab');
        return 'Дисковая пила (18 кг) в нуль-гравитационном захвате разрезает мишень насквозь с одного пуска!';
      }),
      { text: '• Обойдёмся без опытов' },
    ],
  }),
  galeforge: () => ({
    mood: '🔥',
    text: 'Студия, где куют мечи. Меня один раз тоже ковали, на фабрике. Недолго, но запомнилось.',
    actions: [
      option('• Собрать рунное слово', '🔮', () => {
        // Set before the page opens, as in the weapons lab. The runes stand in the order the
        // answer names, Kesh, Brin, Yorl, Vask, so keep the array and the sentence in step.
        if (window.galeforgeSite)
          Object.assign(window.galeforgeSite, {
            selectedRunewordId: 'spirit',
            slottedRunes: ['kesh', 'brin', 'yorl', 'vask'],
            forgeBase: 'sword',
          });
        openPage('galeforge', '/refugium');
        return 'Руны <strong>Kesh, Brin, Yorl, Vask</strong>, строго в этом порядке, в меч или щит с четырьмя гнёздами. Получится +2 ко всем умениям, и колдовать будете быстрее, чем я моргаю.';
      }),
      { text: '• Мечей достаточно' },
    ],
  }),
};
