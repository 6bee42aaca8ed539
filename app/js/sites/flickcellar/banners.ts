/*
 * Holds the banners that renderBanner in site.ts shows in turn, one to a page drawn, in the order
 * of the list.
 */
import { siteAddress } from '#shell/sites/hosts.ts';

/**
 * The fields go into the markup unescaped, so special characters in a name or text must be written
 * as entities here. icon is the name handed to webGif, and cls joins the class attribute.
 */
export interface Banner {
  cls: string;
  url: string;
  icon: string;
  name: string;
  text: string;
  cta: string;
}

export const banners: readonly Banner[] = [
  {
    cls: 'fc-banner-blue',
    url: siteAddress('reelvault', '/'),
    icon: 'vhs',
    name: 'REELVAULT ’98',
    text: 'Семь роликов. Качаются ночью, смотрятся до завтрака.',
    cta: 'Поставить на закачку',
  },
  {
    cls: 'fc-banner-green',
    url: siteAddress('critterfold', '/'),
    icon: 'dog',
    name: 'CRITTERFOLD',
    text: 'Ваш хомяк смотрит на вас и молчит. Мы знаем о чём.',
    cta: 'Узнать',
  },
  {
    cls: 'fc-banner-red',
    url: siteAddress('gavelry', '/'),
    icon: 'coin',
    name: 'GAVELRY',
    text: 'Продан! Кому? Вам. Что? Сейчас посмотрим.',
    cta: 'Поднять руку',
  },
  {
    cls: 'fc-banner-black',
    url: siteAddress('veilcase', '/'),
    icon: 'ufo',
    name: 'VEILCASE',
    text: 'Оно было в кадре. Его вырезали. Мы нашли ножницы.',
    cta: 'Не оборачиваться',
  },
  {
    cls: 'fc-banner-pink',
    url: siteAddress('burrowtown', '/'),
    icon: 'home',
    name: 'BURROWTOWN',
    text: 'Своя страничка за пять минут. Ремонт на ней навсегда.',
    cta: 'Заселиться',
  },
];
