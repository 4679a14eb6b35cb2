const layoutTags = new Set(
  (
    'ADDRESS ARTICLE ASIDE BLOCKQUOTE CAPTION CENTER COL COLGROUP DD DETAILS DIALOG DIR DIV DL DT FIELDSET FIGCAPTION FIGURE ' +
    'FOOTER H1 H2 H3 H4 H5 H6 HEADER HGROUP HR LEGEND LI MAIN MENU NAV OL P PRE SEARCH SECTION SUMMARY TABLE TBODY TD TFOOT ' +
    'TH THEAD TR UL'
  ).split(' '),
);

/** Blocks and the parts of tables and lists: elements whose text stands apart from the text beside them. */
export function isLayoutElement(node: Pick<Node, 'nodeName'>): boolean {
  return layoutTags.has(node.nodeName);
}
