export { default as frameFont } from '../../../theme/fonts/vazirmatn-latin.woff2' with { loader: 'dataurl' };
