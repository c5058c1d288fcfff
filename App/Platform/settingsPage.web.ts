/** A page can't open the browser's settings; its permissions stand beside the address. */
export function openSettingsPage() {}
