/**
 * In the app's frame a page is dark or light as the app is, which tells by the frame's name and later changes by a message;
 * not all browsers do it by themselves.
 */
export const followTheme = `
if (parent !== window) {
  var wear = function (theme) {
    if (theme !== 'dark' && theme !== 'light') return;
    document.documentElement.style.colorScheme = theme;
    parent.postMessage({ type: 'talvora-theme', theme: theme }, '*');
  };
  wear(name);
  addEventListener('message', function (event) {
    if (event.source === parent && event.data && event.data.type === 'talvora-theme') wear(event.data.theme);
  });
}`;
