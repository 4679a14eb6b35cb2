/**
 * `ContentHtmlHelpers`: what the reading pages, the library and the exports do with publishers' HTML, by one name.
 * Each file behind it holds one job.
 */
export * from './html/colour-styles';
export * from './html/inline-references';
export * from './html/oxford-lists';
export * from './html/prepare';
export * from './html/video-marks';
export * from './links/chapter-map';
export * from './links/classify-link';
export * from './links/classify-outline-link';
export * from './links/click-script';
export * from './links/external-url';
export * from './links/figure-mentions';
export * from './links/link-attributes';
export * from './links/publisher-links';
export * from './links/reader-routes';
export * from './media/article-graphics';
export * from './media/image-data';
export * from './media/springer-figures';
export * from './media/springer-thumbnails';
export * from './media/video-click';
export * from './reveal/find-target';
export * from './reveal/headings';
export * from './reveal/named-anchor';
export * from './reveal/reveal';
