/** Stacks above which the bag is overfull. */
export const INV_CAP = 70;

/**
 * One trader: a heading to show, an optional price level and the goods on offer.
 */
interface Shop {
  name: string;
  /** 1 is the price on the label. */
  dear?: number;
  /**
   * Pairs of item id and count, in the order they were written.
   */
  stock: readonly (readonly [item: string, count: number])[];
}
/**
 * Expands the short notation of the table below into pairs. Words are separated by exactly one
 * space and nothing filters out empties, so a doubled or trailing space would add an entry with an
 * empty id and a count of 1.
 */
const stock = (text: string) =>
  text.split(' ').map((word) => {
    // The count defaults to 1: `poultice_lesser:6` becomes ['poultice_lesser', 6], while
    // `mace_steel` becomes ['mace_steel', 1]. A count that is not numeric would turn into NaN
    // without an error.
    const [id = '', n = '1'] = word.split(':');
    // `as const` keeps this a two-element tuple; without it the type would widen to an array of
    // strings or numbers and no longer fit `Shop.stock`.
    return [id, Number(n)] as const;
  });

/**
 * `dear` appears only where prices leave the label: 1.15 puts `tower` above it and 0.9 puts `salt`
 * below. The other shops omit it, so a reader has to treat undefined as 1. Item ids are plain
 * strings here, so the compiler does not catch a misspelt one.
 */
export const SHOPS: Readonly<Record<string, Shop>> = {
  karnhold: {
    name: 'Интендант Лавр',
    stock: stock(
      'poultice_lesser:6 poultice:2 mana_lesser:5 antidote:3 longsword_steel mace_steel greatsword_iron greataxe_iron maul_iron kite_iron longbow dagger_steel:2 helmet_iron:2 chain_boots leather_studded bomb_fire:2 clay_pot:6 coal:6 salt:4 stick:2 karn_chain shield_karn',
    ),
  },
  tavern: {
    name: 'Трактир «Должок»',
    stock: stock(
      'bread:9 cheese:6 soup_beet:4 soup_fish:3 porridge:6 pie:2 honey_cake:2 sausage:4 beet:6 flour:6 salt:6 pepper:4 poultice_lesser:4 frying_pan rolling_pin gloves_oven cookbook riddles',
    ),
  },
  smith: {
    name: 'Кузница Марфы',
    stock: stock(
      'longsword_steel axe_steel mace_steel dagger_steel:2 greatsword_steel kite_iron shield_oak helmet_horn gloves_chain chain_boots chain_chest chain_salt door_hinge coal:5 neck_whistle',
    ),
  },
  tower: {
    name: 'Лавка при Башне',
    dear: 1.15,
    stock: stock(
      'mana_lesser:9 mana_potion:4 poultice:4 staff_frost staff_root staff_spirit robe_circle robe_frost hat_mage ring_mag neck_mirror owl_brew:2 herb_mint:8 mushroom_grey:6 tale_gardener rings_book',
    ),
  },
  dwarf: {
    name: 'Торг Толщи',
    stock: stock(
      'axe_dwarf mace_bell dwarf_heavy_chest plate_steel helmet_karn boots_plate belt_wide ring_str bomb_thunder:2 bomb_fire:4 coal:9 poultice_great:2 troll_brew:2 greataxe_troll shield_lid',
    ),
  },
  salt: {
    name: 'Лавка бывшего пирата',
    dear: 0.9,
    stock: stock(
      'cutlass boots_road leather_shadow bow_crow longbow_sylvar ring_dex ring_cun belt_pockets soup_fish:4 fish:6 salt:9 lute_string feather silver_spoon smelling_salts:3 neck_tooth',
    ),
  },
  peddler: {
    name: 'Короб Инги',
    stock: stock(
      'map_inga poultice_lesser:5 mana_lesser:4 bread:5 ball_rag seal_wax knitting acorn:2 doctor_plate scalpel law_book boots_felt scarf_hood crown_paper ring_debt neck_button',
    ),
  },
  slum: {
    name: 'Ящик без вывески',
    stock: stock(
      'poultice_lesser:4 dagger_grey bomb_pepper:3 bomb_glue:2 leather_hood gloves_thief pepper:3 clay_pot:3',
    ),
  },
  branch: {
    name: 'Лавка на суку',
    stock: stock(
      'poultice_lesser:4 bread:4 leather_chest longsword_iron shortbow_iron dagger_iron:2 bomb_bees:2 honey:4 acorn',
    ),
  },
};
