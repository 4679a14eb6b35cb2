/*
 * Sets the lint rules for the client's code and templates, and holds its folders to a one-way
 * order of building on each other. From the list of folders one entry per folder is made that
 * forbids relative imports from the folders after it: a file in core may not import
 * "../library/…", while quickview is only kept from start. The last folder needs no entry, as
 * nothing comes after it. A new folder has to be put into the list at its place, or no rule of
 * order applies to it.
 */
import angular from 'angular-eslint';
import tseslint from 'typescript-eslint';

/** Folders of the client in the order in which they may build on each other: each uses only earlier ones. */
const order = [
  'core',
  'toolkit',
  'library',
  'content_ai',
  'account',
  'article',
  'reader',
  'viewer',
  'translate',
  'support',
  'navigation',
  'reference',
  'drugs',
  'regimen',
  'micromedex',
  'medical_ai',
  'quickview',
  // Puts the app together, hence names everything; nobody names it.
  'start',
];

/** No folder within another carries one of these names, so the name alone tells where an import leads. */
const oneWayImports = order.slice(0, -1).map((folder, place) => ({
  files: [`src/app/${folder}/**/*.ts`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: order.slice(place + 1).map((later) => ({
          regex: `^(\\.\\./)+${later}/`,
          message: `${folder} may not build on ${later}: what both need belongs into a folder below them.`,
        })),
      },
    ],
  },
}));

/**
 * Imports of types alone remain allowed from the package's own entry, because they vanish on
 * compiling and load nothing.
 */
const wholeKit =
  "Name the part: '@ionic/angular/ion-icon', '@ionic/angular/modal-controller' and so on. The package's own entry " +
  'carries every part that any page uses into the first load.';

/**
 * Shared by the rules for calls, for assignments and for bindings in templates, so every way to
 * insert HTML points to the same directive.
 */
const insertsHtml = 'Outside HTML gets into the page through the appSafeHtml directive only.';

export default tseslint.config(
  { ignores: ['dist/', 'local-service/content/**/*.html', '.angular/', 'node_modules/', 'test-results/'] },
  {
    files: ['**/*.ts'],
    extends: [...tseslint.configs.recommended, ...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@typescript-eslint/no-explicit-any': 'off',
      '@typescript-eslint/no-empty-function': 'off',
      '@angular-eslint/prefer-standalone': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/prefer-on-push-component-change-detection': 'error',
    },
  },
  {
    files: ['src/app/**/*.ts'],
    ignores: ['**/*.spec.ts', 'src/app/toolkit/html/safe-html.directive.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        { selector: 'CallExpression[callee.property.name=/^bypassSecurityTrust/]', message: insertsHtml },
        { selector: "CallExpression[callee.property.name='insertAdjacentHTML']", message: insertsHtml },
        { selector: "CallExpression[callee.object.name='document'][callee.property.name='write']", message: insertsHtml },
        { selector: 'AssignmentExpression[left.property.name=/^(inner|outer)HTML$/]', message: insertsHtml },
      ],
    },
  },
  {
    files: ['src/app/**/*.ts'],
    ignores: ['**/*.spec.ts'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        { paths: [{ name: '@ionic/angular', message: wholeKit, allowTypeImports: true }] },
      ],
    },
  },
  ...oneWayImports,
  {
    files: ['**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
    rules: {
      'no-restricted-syntax': ['error', { selector: 'BoundAttribute[name=/^(inner|outer)HTML$/]', message: insertsHtml }],
      // A tool button shows its own icon.
      '@angular-eslint/template/elements-content': ['error', { allowList: ['appMixedText', 'appTool'] }],
    },
  },
);
