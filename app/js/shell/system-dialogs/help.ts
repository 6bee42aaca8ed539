export function openHelp(..._what: unknown[]): void {}
