/**
 * Whether whoever works with a keyboard has lost their place: what had the focus is gone or was locked. On a phone a field
 * would bring up the keyboard over what is to be read, so nobody has a place to get back there.
 */
export const isFocusLost = () => document.activeElement === document.body && matchMedia('(pointer: fine)').matches;
