import type { Setting } from '#kits/games/panels.ts';
import { make } from '#lib/make.ts';
import { COUNTRY, DRIVES, OWN, RARITY } from '../cars/catalogue.ts';
import { spec, summary } from '../cars/specs.ts';
import type { Settings } from '../drive/profile.ts';
import { WEATHER } from '../drive/weather.ts';
import { SIGHTS } from '../map/places.ts';
import { STATIONS } from '../sound/stations.ts';
import type { UI } from './ui.ts';

const hours = [5, 8, 11.5, 15, 19, 21.5, 0.5] as const;
const clockText = (hour: number) => `${Math.floor(hour)}:${hour % 1 ? '30' : '00'}`;

/** Plain pages over the picture: where to, in what, when, and in which weather. */
export class Menus {
  private readonly ui: UI;
  constructor(ui: UI) {
    this.ui = ui;
  }

  title(hasProfile: boolean): void {
    const { ui } = this;
    ui.panels.open({
      title: 'APEXIA',
      className: 'apexia-title',
      body: 'Рига, лето 2001',
      escape: 'nothing',
      actions: [
        ...(hasProfile ? [{ label: 'Продолжить', act: () => ui.resume() }] : []),
        { label: 'Новая игра', stays: true, act: () => this.newGame(hasProfile) },
        { label: 'Настройки', stays: true, act: () => this.settings() },
        { label: 'Клавиши', stays: true, act: () => ui.panels.keys() },
        ...(ui.stage.host.onExit ? [{ label: 'Выход', act: () => ui.stage.host.onExit!() }] : []),
      ],
    });
  }

  private async newGame(hasProfile: boolean): Promise<void> {
    const { panels } = this.ui;
    if (hasProfile && !(await panels.question('Старая игра исчезнет. Начать новую?', { enter: 1 }))) return;
    panels.ask('Как вас зовут?', '', (name) => this.ui.newGame({ name }), 20);
  }

  pause(): void {
    const { ui } = this;
    ui.panels.open({
      title: 'Пауза',
      className: 'apexia-pause',
      actions: [
        { label: 'Дальше', act: () => {} },
        { label: 'Машины', stays: true, act: () => this.cars() },
        { label: 'Куда', stays: true, act: () => this.places() },
        { label: 'Час и погода', stays: true, act: () => this.sky() },
        { label: 'Карта', stays: true, act: () => this.map() },
        { label: 'Настройки', stays: true, act: () => this.settings() },
        { label: 'Клавиши', stays: true, act: () => ui.panels.keys() },
        { label: 'В главное меню', act: () => ui.toTitle() },
      ],
    });
  }

  cars(): void {
    const { ui } = this;
    const card = make('div', 'apexia-card');
    const tell = (id: string) => {
      const car = OWN.find((one) => one.id === id)!;
      const { top, to100, pi } = summary(spec(id));
      const rarity = make('b', '', RARITY[car.rarity].name);
      rarity.style.color = RARITY[car.rarity].col;
      card.replaceChildren(
        ui.carPicture(id),
        make('h3', '', `${car.make} ${car.model}`),
        make('p', '', `${car.year}, ${COUNTRY[car.country]} · `, rarity),
        make(
          'p',
          '',
          `${car.hp} л. с. · ${top} км/ч · ${to100 < 59 ? `${to100} с до сотни` : 'до сотни доедет'} · привод ${DRIVES[car.dt]} · ${pi}`,
        ),
        make('p', 'apexia-about', car.about),
      );
    };
    const list = make(
      'div',
      'apexia-cars',
      ...OWN.map(({ id, make: brand, model }) => {
        const button = make('button', '', `${brand} ${model}`);
        button.type = 'button';
        button.addEventListener('focus', () => tell(id));
        button.addEventListener('click', () => {
          ui.game?.take(id);
          ui.panels.close();
        });
        return button;
      }),
    );
    tell(ui.game?.entry.id ?? OWN[0]!.id);
    ui.panels.open({
      title: 'Машины',
      className: 'apexia-garage',
      body: () => make('div', 'apexia-garage-body', list, card),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  places(): void {
    const { ui } = this;
    ui.panels.open({
      title: 'Куда',
      className: 'apexia-places',
      actions: [
        ...SIGHTS.map(({ name, x, z, yaw }) => ({
          label: name,
          act: () => {
            ui.travel(x, z, yaw);
            ui.panels.close();
          },
        })),
        { label: 'Назад', act: () => {} },
      ],
    });
  }

  sky(): void {
    const { ui } = this;
    const game = ui.game!;
    const nearest = () =>
      hours.reduce(
        (best, hour) => (Math.abs(hour - game.clock) < Math.abs(best - game.clock) ? hour : best),
        hours[0] as number,
      );
    const rows: Setting[] = [
      {
        label: 'Час',
        get: () => String(nearest()),
        set: (hour: string) => {
          game.clock = Number(hour);
        },
        choices: Object.fromEntries(hours.map((hour) => [String(hour), clockText(hour)])),
      },
      {
        label: 'Погода',
        get: () => game.weather,
        set: (id: string) => game.setWeather(id, true),
        choices: Object.fromEntries(Object.entries(WEATHER).map(([id, { name }]) => [id, name])),
      },
    ];
    ui.panels.options('Час и погода', rows, { keys: false });
  }

  map(): void {
    const { ui } = this;
    ui.panels.open({
      className: 'apexia-map',
      body: () => {
        const picture = make('canvas');
        Object.assign(picture, {
          width: Math.min(1300, ui.stage.width - 60),
          height: Math.min(1000, ui.stage.height - 90),
        });
        if (ui.game) ui.map?.drawWhole(picture.getContext('2d')!, picture.width, picture.height, ui.game.veh);
        return picture;
      },
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  settings(): void {
    const { ui } = this;
    const values = () => ui.settings();
    const set = (change: Partial<Settings>) => {
      Object.assign(values(), change);
      ui.applySettings();
    };
    const level = (label: string, key: 'vol' | 'music' | 'engine' | 'sfx' | 'ambient'): Setting => ({
      label,
      from: 0,
      to: 10,
      get: () => Math.round(values()[key] * 10),
      set: (value: number) => set({ [key]: value / 10 }),
    });
    const flag = (label: string, key: 'abs' | 'tcs' | 'stm' | 'auto' | 'mirror' | 'dither' | 'minv'): Setting => ({
      label,
      get: () => values()[key],
      set: (value: boolean) => set({ [key]: value }),
    });
    const choice = (label: string, key: keyof Settings, choices: Readonly<Record<string, string>>): Setting => ({
      label,
      choices,
      get: () => String(values()[key]),
      set: (value: string) =>
        set({ [key]: typeof values()[key] === 'number' ? Number(value) : value } as Partial<Settings>),
    });
    ui.panels.options(
      'Настройки',
      [
        level('Громкость', 'vol'),
        level('Музыка', 'music'),
        level('Мотор', 'engine'),
        level('Эффекты', 'sfx'),
        level('Улица', 'ambient'),
        choice(
          'Радио',
          'radio',
          Object.fromEntries([['0', 'Выкл.'], ...STATIONS.map(({ name }, at) => [String(at + 1), name])]),
        ),
        choice('Картинка', 'gfx', {
          retro: 'Ретро',
          low: 'Простая',
          medium: 'Средняя',
          high: 'Хорошая',
          ultra: 'Лучшая',
        }),
        choice('Строк в картинке', 'res', { 0: 'Как экран', 360: '360', 480: '480', 720: '720', 1080: '1080' }),
        choice('Видно на', 'draw', { 500: '500 м', 700: '700 м', 900: '900 м', 1400: '1400 м' }),
        choice('Зелень', 'flora', { 0: 'Мало', 1: 'Обычно', 2: 'Много' }),
        choice('Угол обзора', 'fov', { '-6': 'Уже', 0: 'Обычный', 8: 'Шире', 16: 'Ещё шире' }),
        flag('Точки вместо полутонов', 'dither'),
        flag('Зеркало', 'mirror'),
        choice('Скорость', 'units', { kmh: 'км/ч', mph: 'mph' }),
        choice('Руль', 'steer', { std: 'С помощью', raw: 'Как есть' }),
        flag('Автоматическая коробка', 'auto'),
        flag('Антиблокировка', 'abs'),
        flag('Против пробуксовки', 'tcs'),
        flag('Против заноса', 'stm'),
        choice('Осмотр мышью', 'mlook', { hold: 'Пока держу', off: 'Нет' }),
        choice('Взгляд возвращается', 'mret', { fast: 'Сразу', slow: 'Не спеша', never: 'Сам' }),
        choice('Скорость мыши', 'msens', { 0.5: 'Медленно', 1: 'Обычно', 2: 'Быстро' }),
        flag('Мышь наоборот', 'minv'),
      ],
      { keys: false },
    );
  }
}
