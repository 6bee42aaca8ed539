import { siteHosts } from '#shell/sites/hosts.ts';

/** Until the reader of the board has wiped his glasses, in milliseconds. */
export const letterTime = 45_000;

/** Somebody reads every slip on the board, and writes where a mail address stands on it. */
export const caller = {
  from: `Библиотекарь <knigi@${siteHosts.bookloft}>`,
  subject: 'По вашему объявлению в Quirebook',
  body: 'Здравствуйте!\n\nПрочёл ваше объявление. Я читаю их все, это моя любимая проза.\n\nВаш Библиотекарь',
};

/** What he has to say, by the kind of advertisement. */
export const callsAbout: Readonly<Record<string, { body: string }>> = {
  swap: {
    body: 'Здравствуйте!\n\nПо поводу обмена. У меня есть книга без обложки и обложка без книги. Они не подходят друг к другу, но вдруг подойдут вам.\n\nЕсли нет, меняю на разговор.\n\nВаш Библиотекарь',
  },
  seek: {
    body: 'Здравствуйте!\n\nВы ищете, и я теперь тоже. Обошёл верхние полки, нашёл закладку 1961 года и чью-то улыбку между страницами 40 и 41.\n\nТо, что нужно вам, пока не попалось. Опишите подробнее: какое оно на ощупь?\n\nВаш Библиотекарь',
  },
  give: {
    body: 'Здравствуйте!\n\nВозьму. Даже не спрашивая, что: раз человек отдаёт, вещь хорошая, просто ей тесно.\n\nУ нас на третьей полке как раз сквозняк, пусть постоит и загородит.\n\nВаш Библиотекарь',
  },
  write: {
    body: 'Здравствуйте!\n\nРукописи не горят, но отсыревают. Присылайте мне письмом, обычным текстом: у нас сухо.\n\nПрочту в тот же вечер, с карандашом, но карандаш держу только для уверенности.\n\nВаш Библиотекарь',
  },
};
