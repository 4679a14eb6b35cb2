/** A server's words on as few lines as they need; a line that ends in a colon leads nowhere here. */
export function tidyServiceMessage(message: string): string {
  return message
    .replace(/[ \t]*[\r\n]+[ \t]*/g, '\n')
    .replace(/\n{2,}/g, '\n')
    .replace(/:(?=\n|\s*$)/g, '.')
    .trim();
}
