/** Whether the keyboard is where nobody put it: nowhere, or at the heading at which a page that opened begins. */
export const isFocusFree = () => !document.activeElement || document.activeElement.matches('body, h1[tabindex="-1"]');

/**
 * Whether whoever works with a keyboard has lost their place: what had the focus is gone or was locked. On a phone a field
 * would bring up the keyboard over what is to be read, so nobody has a place to get back there.
 */
export const isFocusLost = () => isFocusFree() && matchMedia('(pointer: fine)').matches;
