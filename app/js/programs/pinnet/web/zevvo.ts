/*
 * Decides what is said about the video site and its pages, and handles drafting and praising
 * comments. zevvoReaction asks the site for its route and hands over to the function for the home,
 * watch or channel page; their options lead on to the video menu, the comment draft or another
 * address. The site is passed along as an argument, except in onZevvoComment, which reads it from
 * window. Titles and names are escaped for the balloon but left as they are in a draft, which goes
 * into a text field.
 */
import { escape } from '#lib/escape.ts';
import type { BalloonOption, Reaction } from '#shell/neighbours/pinnet.ts';
import type { ZevvoNeighbour, ZevvoVideo } from '#shell/neighbours/zevvo.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { isHeard } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';

/**
 * The defaults come from zevvoNotes, and a video may bring its own values for these fields.
 */
interface Notes {
  mood: string;
  /** Said on the page of the video; markup. */
  line: string;
  /** Said when it has ended. */
  end: string;
  /** A comment that is ready to be sent; plain text. */
  draft: string;
}

const addressOf = (site: ZevvoNeighbour, path: string): string => (site.baseUrl ?? siteAddress('zevvo')) + path;
const open = (site: ZevvoNeighbour, path: string) => () => appPinnet.openInVoyant(addressOf(site, path));
/**
 * An empty result means that nobody is logged in; the callers test it as a condition.
 */
const userOf = (site: ZevvoNeighbour): string => site.state?.user ?? '';
const zevvoWatchUrl = (site: ZevvoNeighbour, { id }: ZevvoVideo): string => addressOf(site, `/watch?v=${id}`);

const channelOf = (site: ZevvoNeighbour, name = '') => {
  // Case is ignored, but the key handed back is the spelling used in channels: asked for ZOO, it
  // finds zoo and returns that.
  const key = Object.keys(site.channels ?? {}).find((each) => each.toLowerCase() === name.toLowerCase());
  const channel = key === undefined ? undefined : site.channels?.[key];
  return channel && { key: key as string, ...channel };
};

export function zevvoNotes(site: ZevvoNeighbour, video: ZevvoVideo): Notes {
  // The site's own escaping is preferred, with ours as the fallback.
  const safe = site.esc ?? escape;
  const channel = channelOf(site, video.channel)?.name ?? video.channel;
  // The video's notes are spread last, so they replace the defaults field by field; a video
  // without notes adds nothing. A line from the notes is taken as ready markup and is not escaped
  // here.
  return {
    mood: '📼',
    line: `<strong>${safe(video.title)}</strong> на канале ${safe(channel)}.`,
    end: 'Видео закончилось.',
    draft: `Здравствуйте, ${channel}!\nСпасибо за видео «${video.title}».\nС уважением, ${userOf(site)}`,
    ...video.notes,
  };
}

/** The page that the site shows now. */
export function zevvoReaction(site: ZevvoNeighbour | undefined = window.zevvoSite): Reaction | undefined {
  const route = site?.route?.(site.lastUrl);
  // Nothing is said without a site or a route.
  if (!site || !route) return undefined;
  if (route.page === 'home') return zevvoHomeReaction(site);
  if (route.page === 'watch') {
    // A missing v becomes an empty id, and a video that is not found gives no reaction.
    const video = site.video?.(route.params.v ?? '');
    return video ? zevvoWatchReaction(site, video) : undefined;
  }
  if (route.page === 'user') return zevvoChannelReaction(site, route.user);
  // The warning about passwords is for the login page while nobody is logged in; other pages stay
  // without comment.
  if (route.page !== 'login' || userOf(site)) return undefined;
  return {
    mood: '🔑',
    text: 'Пароль никому не говорите. Даже мне. Хотя я бы никому не рассказал, честное скрепочное.',
  };
}

function zevvoHomeReaction(site: ZevvoNeighbour): Reaction {
  const signUp = { text: '• Завести аккаунт', action: open(site, '/signup') };
  return {
    mood: '📺',
    text: '<strong>Zevvo</strong>! Сюда любой может выложить своё видео, а смотреть его можно прямо в окне браузера, без плагинов и скачивания .avi.',
    actions: [
      { text: '• Что посмотреть?', action: () => zevvoVideoMenu(site) },
      ...(userOf(site) ? [] : [signUp]),
      { text: '• Спасибо, я сам' },
    ],
  };
}

const menuPage = 6;

/** All videos, a few at a time. */
function zevvoVideoMenu(site: ZevvoNeighbour, from = 0): void {
  const videos = site.videos ?? [];
  const safe = site.esc ?? escape;
  const options: BalloonOption[] = videos.slice(from, from + menuPage).map((video) => ({
    text: `• ${safe(video.title)}`,
    action: () => appPinnet.openInVoyant(zevvoWatchUrl(site, video)),
  }));
  // Wraps to the start after the last group. With 14 videos, from runs 0, 6, 12 and then 0 again,
  // because 12 + 6 is not below 14.
  const next = from + menuPage < videos.length ? from + menuPage : 0;
  // Six videos or fewer fit at once, so there is no further group to ask for.
  if (videos.length > menuPage) options.push({ text: '• А ещё?', action: () => zevvoVideoMenu(site, next) });
  appPinnet.speak('Вот что сейчас есть на сайте:', options, '📺', 0);
}

function zevvoWatchReaction(site: ZevvoNeighbour, video: ZevvoVideo): Reaction {
  const { mood, line } = zevvoNotes(site, video);
  return {
    mood,
    text: line,
    actions: [
      { text: '• Набросать комментарий', action: () => zevvoDraftComment(site, video) },
      { text: '• Что ещё посмотреть?', action: () => zevvoVideoMenu(site) },
      { text: '• Тихо, смотрю' },
    ],
  };
}

function zevvoChannelReaction(site: ZevvoNeighbour, user?: string): Reaction | undefined {
  const channel = channelOf(site, user);
  if (!channel) return undefined;
  const videos = (site.videos ?? []).filter((video) => video.channel === channel.key);
  const [first] = videos;
  // Undefined for a channel without videos, in which case the option to play is left out below.
  const watch = first && {
    text: `▶ Включить «${(site.esc ?? escape)(first.title)}»`,
    action: () => appPinnet.openInVoyant(zevvoWatchUrl(site, first)),
  };
  return {
    mood: '📺',
    text: `Канал <strong>${(site.esc ?? escape)(channel.name)}</strong>. Видео: ${videos.length}. Автор, наверное, сидит сейчас и ждёт, что кто-нибудь зайдёт. А тут мы!`,
    actions: [...(watch ? [watch] : []), { text: '• Просто посмотрю' }],
  };
}

/**
 * next is a whole address with its own ? and =, so it is encoded to survive as one parameter of
 * the login address.
 */
function zevvoLoginPrompt(site: ZevvoNeighbour, next: string, why: string): void {
  appPinnet.speak(
    `${why} Для этого нужен аккаунт на Zevvo. Открыть вход?`,
    [{ text: '• Войти', action: open(site, `/login?next=${encodeURIComponent(next)}`) }, { text: '• Не сейчас' }],
    '🔑',
  );
}

export function zevvoDraftComment(site: ZevvoNeighbour, video: ZevvoVideo): void {
  // The login prompt carries the address of this video as the place to come back to.
  if (!userOf(site)) {
    zevvoLoginPrompt(site, zevvoWatchUrl(site, video), 'Комментарии пишут только зрители с аккаунтом.');
    return;
  }
  // The field exists while the page shows a comment form; without it nothing is written or said.
  const field = document.querySelector<HTMLTextAreaElement>('.zv-comment-text');
  if (!field) return;
  field.value = zevvoNotes(site, video).draft;
  field.focus();
  appPinnet.speak(
    'Похоже, вы пишете комментарий! Я набросал черновик по всем правилам делового письма. Поправьте его и нажмите «Отправить комментарий».',
    [],
    '📝',
    9000,
  );
}

export function onZevvoComment(video: ZevvoVideo, text: string): void {
  const site = window.zevvoSite;
  const channel = site && channelOf(site, video.channel);
  // Stays silent when nobody would hear it, and also when the site or the video's channel is
  // unknown.
  if (!isHeard() || !channel) return;
  const name = (site.esc ?? escape)(channel.name);
  // The default draft ends with the Russian formula, so sending it unchanged leads here.
  if (/С уважением|Respectfully/.test(text)) {
    const formal = `Письмо ушло! То есть комментарий. Деловой стиль на Zevvo пока редкость, <strong>${name}</strong> точно заметит.`;
    appPinnet.speak(formal, [], '📨', 8000);
  } else {
    const other = 'Комментарий опубликован! В следующий раз могу набросать черновик: с письмами у меня большой опыт.';
    appPinnet.speak(other, [], '💬', 8000);
  }
}
