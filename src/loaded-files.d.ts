/* Files that the build puts into the code: `import text from './x.css' with { loader: 'text' }`. */
declare module '*.css' {
  const text: string;
  export default text;
}
declare module '*.woff2' {
  const dataUrl: string;
  export default dataUrl;
}
