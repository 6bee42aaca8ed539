import type { TextPair } from '#shell/texts.ts';

/** Whom one can call. */
export interface Provider {
  id: string;
  name: TextPair;
  /** Of the line, as it is shown. */
  speed: TextPair;
  /** Connects through the network of friends; the others only play out on the screen. */
  real: boolean;
  phone: string;
  user: string;
  /** Text key of what it costs and what it is worth. */
  tariff: string;
  /** Roubles a minute by day; half of it from one to seven in the morning. */
  price: number;
  /** How often one hears the busy signal, 0 to 1. */
  busy: number;
  /** Bytes a second that fit through the line. */
  flow: number;
}

export const providers: readonly Provider[] = [
  {
    id: 'zarya',
    name: ['Заря-Телеком', 'Zarya-Telecom'],
    speed: ['33 600 бит/с', '33,600 bps'],
    real: false,
    phone: '147-98-00',
    user: 'alexey98',
    tariff: 'dialup.tariffZarya',
    price: 1.5,
    busy: 0,
    flow: 3900,
  },
  {
    id: 'quorvex',
    name: ['Quorvex Online', 'Quorvex Online'],
    speed: ['56 000 бит/с', '56,000 bps'],
    real: false,
    phone: '198-56-56',
    user: 'alexey98',
    tariff: 'dialup.tariffQuorvex',
    price: 2.4,
    busy: 0,
    flow: 6400,
  },
  {
    id: 'night',
    name: ['Полуночник (гостевой)', 'Night Owl (guests)'],
    speed: ['14 400 бит/с', '14,400 bps'],
    real: false,
    phone: '103-47-47',
    user: 'guest',
    tariff: 'dialup.tariffNight',
    price: 0,
    busy: 0.6,
    flow: 1600,
  },
  {
    id: 'orvanet',
    name: ['Orvanet', 'Orvanet'],
    speed: ['10 Мбит/с', '10 Mbps'],
    real: true,
    phone: '098-00-98',
    user: 'друг',
    tariff: 'dialup.tariffOrvanet',
    price: 0,
    busy: 0,
    flow: 90_000,
  },
];
