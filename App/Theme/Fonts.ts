/**
 * Font families, sizes and ready text styles, gathered into one object; the styles take their
 * sizes from the scale.
 */
const type = {
  base: 'Avenir-Book',
  bold: 'Avenir-Black',
  emphasis: 'HelveticaNeue-Italic',
};

/**
 * The names don't follow the order of the sizes: medium is 16, but regular is 15.
 */
const size = {
  h1: 30,
  h2: 28,
  h3: 26,
  h4: 24,
  h5: 19,
  h6: 18,
  input: 17,
  regular: 15,
  medium: 16,
  small: 14,
  little: 11,
  tiny: 8.5,
};

/**
 * Keeps the literal type, which would widen to string inside the styles.
 */
const bold = 'bold' as const;

const style = {
  tabIcon: { fontSize: 20 },
  h1: { fontSize: size.h1 },
  h2: { fontSize: size.h2, fontWeight: bold },
  h3: { fontSize: size.h3 },
  h4: { fontSize: size.h4, fontWeight: bold },
  h5: { fontSize: size.h5 },
  h6: { fontSize: size.h6, fontWeight: bold },
  normal: { fontSize: size.medium },
  description: { fontSize: size.small, color: 'rgba(0,0,0,.43)' },
  extra: { fontSize: size.small },
  title: { fontSize: size.h6, fontWeight: bold },
  label: { fontSize: size.medium },
};

const Fonts = { type, size, style };

export default Fonts;
