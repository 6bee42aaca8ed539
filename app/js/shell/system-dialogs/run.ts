export function openRunDialog(..._what: unknown[]): void {}
