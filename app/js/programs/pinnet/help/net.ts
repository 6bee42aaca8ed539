/*
 * Answers questions about the Internet: connecting, opening and finding pages, mail, chat and the
 * computers of friends. All of it is a fixed list, apart from the answer about connecting, which
 * looks at the state of the line each time it is asked for. What an entry then does is written as
 * text, `cmd:` for a program and `url:` for a site, and is carried out elsewhere. The site
 * addresses are worked out once, when the list is built.
 */
import { siteAddress } from '#shell/sites/hosts.ts';
import type { HelpEntry } from './entry.ts';

/**
 * Only an explicit `false` counts as offline. While `isOnline` has not been set, the comparison
 * with undefined fails and the user is taken to be connected.
 */
const isOffline = () => window.isOnline === false;

/**
 * The marks in `words` matter here. `=друга` has to be a whole word, since as a beginning it would
 * also catch «другая»; «друзья» needs no such mark. `сеть_не` fits only when the two words follow
 * each other, so that the mere mention of the network, which stands after the bar, does not count
 * as a complaint about it.
 */
export const netEntries: readonly HelpEntry[] = [
  {
    q: 'Как подключиться к Интернету?',
    at: 'desktop app_dialup',
    // A function, because the connection can come and go while the page stays open. Only the
    // advice differs between the two cases; the words, the command and the caption are the same
    // for both.
    answer: () =>
      isOffline()
        ? 'Мы сейчас не в Сети. Выберите провайдера, нажмите <b>Подключиться</b> и дайте модему допеть. По телефону в это время лучше не говорить.'
        : 'Мы уже в Сети. Если страницы всё равно не открываются, повесьте трубку и позвоните провайдеру заново. Пароль, говорят, на бумажке под клавиатурой.',
    words: 'интернет модем подключ провайдер дозвон internet сеть_не dialup |сеть сети выйти связь',
    go: 'cmd:dialup',
    label: 'Открыть «Удалённый доступ»',
    program: 'dialup',
  },
  {
    q: 'Как открыть сайт?',
    answer:
      'Запустите <strong>Voyant</strong> и наберите адрес. Адресов не знаете? Спросите поисковик Lookwell: он помнит почти всё, а остальное придумывает убедительно.',
    words: 'сайт страниц voyant браузер обозреват browser |открыть адрес зайти сеть',
    go: 'cmd:voyant',
    label: 'Открыть Voyant',
    program: 'voyant',
  },
  {
    q: 'Как найти что-нибудь в Сети?',
    at: 'app_voyant',
    answer: 'Поисковик <strong>Lookwell</strong> ищет по всем сайтам. Пишите коротко: он старенький и читает вслух.',
    words: 'поиск_в_сет поиск_в_инт lookwell поисков |найти сеть сети интернет искать',
    go: `url:${siteAddress('lookwell')}`,
    label: 'Открыть Lookwell',
  },
  {
    q: 'Как отправить почту?',
    at: 'app_postvane',
    answer:
      'В <strong>Postvane Express</strong> нажмите <b>Создать</b>, впишите адрес, тему и письмо. Могу и сочинить за вас: выбирайте, о чём.',
    words: 'почт email mail postvane |отправ послать письмо проверить ящик',
    go: 'cmd:mail',
    label: 'Открыть почту',
    program: 'postvane',
  },
  {
    q: 'С кем тут можно поговорить?',
    at: 'app_voyant app_pingle',
    answer:
      'В чате <strong>Lanternroom</strong> всегда кто-нибудь есть, а в мессенджере <strong>Pingle</strong> живут знакомые прежнего хозяина. Они не кусаются. Мишка иногда, но по делу.',
    words: 'чат поговор общат друзья добавить_друга =друга chat lanternroom |люди собесед скуч знаком',
    go: `url:${siteAddress('lanternroom')}`,
    label: 'Зайти в чат',
  },
  {
    q: 'Как запомнить страницу?',
    at: 'app_voyant',
    answer:
      'В Voyant: меню <b>Избранное</b>, <b>Добавить в избранное</b>. А где вы уже побывали, помнит <b>Журнал</b>. И я, но я молчу.',
    words: 'избранн закладк журнал запомн_стр favorit |страниц сайт сохранить запомнить',
    go: 'cmd:voyant',
    label: 'Открыть Voyant',
    program: 'voyant',
  },
  {
    q: 'Где настоящий Интернет?',
    at: 'app_voyant',
    answer:
      'Его показывает <strong>Skyglass</strong>. Любая страница приходит оттуда переодетой по моде 1998 года, чтобы не выделялась.',
    words: 'настоящ реальн skyglass |интернет сайт сеть',
    go: 'cmd:skyglass',
    label: 'Открыть Skyglass',
    program: 'skyglass',
  },
  {
    q: 'Как увидеть компьютеры друзей?',
    answer:
      'Они стоят в <strong>«Сетевом окружении»</strong>. Там есть приглашение в сеть друзей: примете, и вас станет видно. Ваши файлы останутся у вас.',
    words: 'сетев окружен сеть_друзей orvanet |друзей друзья компьютер сеть',
    go: 'cmd:network',
    label: 'Открыть «Сетевое окружение»',
  },
];
