import './tree.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { lettersOf } from './access-keys.ts';
import { editName } from './edit-name.ts';
import { make, picture } from './make.ts';

export interface TreeNode<T> {
  value: T;
  label: string;
  icon?: string;
  /** While it is open. */
  openIcon?: string;
  /** A function is asked when the node is first opened, and again by `refresh`. */
  children?: readonly TreeNode<T>[] | (() => readonly TreeNode<T>[]);
  open?: boolean;
}

interface TreeOptions<T> {
  roots: readonly TreeNode<T>[] | (() => readonly TreeNode<T>[]);
  onChoose?: (value: T) => void;
  /** After the user opened or closed a node. */
  onToggle?: (value: T, isOpen: boolean) => void;
  /** Double click or Enter on a node without children. */
  onOpen?: (value: T) => void;
  onMenu?: (value: T, x: number, y: number) => void;
  /** Whether two values are the same thing; without it they must be identical. */
  same?: (a: T, b: T) => boolean;
}

export interface Tree<T> {
  element: HTMLElement;
  readonly chosen: T | undefined;
  /** The value of the node whose row holds the element. */
  valueAt(element: Element): T | undefined;
  /** Opens the way to a node and chooses it; false when there is none. */
  choose(value: T): boolean;
  /** Asks for all nodes again; what was open and chosen stays so. */
  refresh(): void;
  /** Lets the user change the name of the chosen node where it stands. */
  rename(onDone: (name: string) => void): void;
}

interface Branch<T> {
  node: TreeNode<T>;
  parent: Branch<T> | undefined;
  depth: number;
  children: Branch<T>[] | undefined;
  open: boolean;
  row: HTMLElement;
}

const resolve = <T>(nodes: TreeOptions<T>['roots'] | undefined): readonly TreeNode<T>[] =>
  typeof nodes === 'function' ? nodes() : (nodes ?? []);

export function createTree<T>(options: TreeOptions<T>, life: Lifetime): Tree<T> {
  const { signal } = life;
  const same = options.same ?? ((a: T, b: T) => a === b);
  const element = make('div', 'tree');
  element.tabIndex = 0;
  let roots: Branch<T>[] = [];
  let visible: Branch<T>[] = [];
  let chosen: Branch<T> | undefined;

  const branchFor = (node: TreeNode<T>, parent?: Branch<T>): Branch<T> => ({
    node,
    parent,
    depth: parent ? parent.depth + 1 : 0,
    children: undefined,
    open: node.open ?? false,
    row: make('div', 'tree-row'),
  });
  const childrenOf = (branch: Branch<T>): Branch<T>[] => {
    branch.children ??= resolve(branch.node.children).map((node) => branchFor(node, branch));
    return branch.children;
  };
  const canOpen = (branch: Branch<T>): boolean =>
    typeof branch.node.children === 'function' && !branch.children ? true : childrenOf(branch).length > 0;

  function render(): void {
    visible = [];
    const add = (branch: Branch<T>, siblings: Branch<T>[]) => {
      visible.push(branch);
      paint(branch, siblings);
      if (branch.open) for (const child of childrenOf(branch)) add(child, childrenOf(branch));
    };
    for (const root of roots) add(root, roots);
    element.replaceChildren(...visible.map((branch) => branch.row));
  }

  function paint(branch: Branch<T>, siblings: Branch<T>[]): void {
    const { node, row } = branch;
    const lines: HTMLElement[] = [];
    for (let above = branch.parent; above; above = above.parent) {
      const uncles = above.parent ? childrenOf(above.parent) : roots;
      lines.unshift(make('span', above === uncles.at(-1) ? 'tree-gap' : 'tree-line'));
    }
    const joint = make('span', 'tree-joint');
    joint.classList.toggle('is-last', branch === siblings.at(-1));
    joint.classList.toggle('is-first', branch === roots[0]);
    if (canOpen(branch)) joint.append(make('span', branch.open ? 'tree-close' : 'tree-open'));
    const icon = branch.open ? (node.openIcon ?? node.icon) : node.icon;
    row.replaceChildren(...lines, joint, ...(icon ? [picture(icon)] : []), make('span', 'tree-label', node.label));
    row.classList.toggle('is-chosen', branch === chosen);
  }

  function setOpen(branch: Branch<T>, open: boolean): void {
    if (branch.open === open || (open && !canOpen(branch))) return;
    branch.open = open;
    options.onToggle?.(branch.node.value, open);
    for (let above = chosen?.parent; !open && above; above = above.parent) {
      if (above === branch) select(branch); // What is chosen must not vanish in a closed branch.
    }
    render();
  }

  function select(branch: Branch<T> | undefined): void {
    if (!branch || branch === chosen) return;
    chosen?.row.classList.remove('is-chosen');
    chosen = branch;
    branch.row.classList.add('is-chosen');
    branch.row.scrollIntoView({ block: 'nearest' });
    options.onChoose?.(branch.node.value);
  }

  function find(value: T, branches = roots): Branch<T> | undefined {
    for (const branch of branches) {
      if (same(branch.node.value, value)) return branch;
      const found = find(value, childrenOf(branch));
      if (found) return found;
    }
    return undefined;
  }

  const branchAt = (event: Event) => visible.find((branch) => branch.row.contains(event.target as Node));
  element.addEventListener(
    'pointerdown',
    (event) => {
      const branch = branchAt(event);
      if (!branch) return;
      if ((event.target as Element).closest('.tree-open, .tree-close')) setOpen(branch, !branch.open);
      else select(branch);
    },
    { signal },
  );
  element.addEventListener(
    'dblclick',
    (event) => {
      const branch = branchAt(event);
      if (!branch || !(event.target as Element).closest('.tree-label, .picture')) return;
      if (canOpen(branch)) setOpen(branch, !branch.open);
      else options.onOpen?.(branch.node.value);
    },
    { signal },
  );
  element.addEventListener(
    'contextmenu',
    (event) => {
      event.preventDefault();
      const branch = branchAt(event) ?? chosen;
      if (!branch) return;
      select(branch);
      options.onMenu?.(branch.node.value, event.clientX, event.clientY);
    },
    { signal },
  );

  const at = () => (chosen ? visible.indexOf(chosen) : -1);
  const page = () => Math.max(1, Math.floor(element.clientHeight / 16) - 1);
  const keys: Record<string, (branch: Branch<T>) => void> = {
    ArrowDown: () => select(visible[at() + 1]),
    ArrowUp: () => select(visible[at() - 1]),
    Home: () => select(visible[0]),
    End: () => select(visible.at(-1)),
    PageDown: () => select(visible[Math.min(visible.length - 1, at() + page())]),
    PageUp: () => select(visible[Math.max(0, at() - page())]),
    ArrowRight: (branch) => (branch.open ? select(childrenOf(branch)[0]) : setOpen(branch, true)),
    ArrowLeft: (branch) => (branch.open ? setOpen(branch, false) : select(branch.parent)),
    '+': (branch) => setOpen(branch, true),
    '-': (branch) => setOpen(branch, false),
    Enter: (branch) => (canOpen(branch) ? setOpen(branch, !branch.open) : options.onOpen?.(branch.node.value)),
  };
  element.addEventListener(
    'keydown',
    (event) => {
      if (event.target !== element || event.altKey || event.ctrlKey) return;
      const act = keys[event.key];
      const letters = lettersOf(event);
      if (act && (chosen ?? visible[0])) act(chosen ?? (visible[0] as Branch<T>));
      else if (letters.length > 0) {
        const order = visible.map((_, index) => visible[(at() + 1 + index) % visible.length]);
        select(order.find((branch) => letters.includes(branch?.node.label.charAt(0).toLowerCase() ?? '')));
      } else return;
      event.preventDefault();
      event.stopPropagation();
    },
    { signal },
  );

  const tree: Tree<T> = {
    element,
    get chosen() {
      return chosen?.node.value;
    },
    valueAt: (element) => visible.find(({ row }) => row.contains(element))?.node.value,
    choose(value) {
      const branch = find(value);
      if (!branch) return false;
      for (let above = branch.parent; above; above = above.parent) above.open = true;
      render();
      select(branch);
      return true;
    },
    refresh() {
      const wasOpen = visible.filter((branch) => branch.open).map((branch) => branch.node.value);
      const wasChosen = chosen?.node.value;
      const carryOver = (branch: Branch<T>) => {
        if (wasChosen !== undefined && same(branch.node.value, wasChosen)) chosen = branch;
        if (!wasOpen.some((value) => same(value, branch.node.value))) return;
        branch.open = true;
        childrenOf(branch).forEach(carryOver);
      };
      chosen = undefined;
      roots = resolve(options.roots).map((node) => branchFor(node));
      roots.forEach(carryOver);
      render();
    },
    rename(onDone) {
      const label = chosen?.row.querySelector<HTMLElement>('.tree-label');
      if (label) editName(label, onDone, life);
    },
  };
  tree.refresh();
  return tree;
}
