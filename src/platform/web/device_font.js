// Words in the browser's sans-serif font, written on a canvas that nobody sees.
mergeInto(LibraryManager['library'], {
  $writing: {
    context: null,
    unknown: '', // the pixels of a character that does not exist: a box, or whatever the browser draws for what no font has
    isKnown: {}, // by character
    hasPixels: null, // what tellsPixels() has said

    // Sets the font and returns the word's measures.
    start: (word, isBold, size) => {
      const context = writing.context = writing.context || document.createElement('canvas').getContext('2d', {willReadFrequently: true});
      const isFromRight = /^[\u0590-\u08ff\ufb1d-\ufefc\u{10800}-\u{10fff}\u{1e800}-\u{1efff}]/u.test(word);
      Object.assign(context, {font: `${isBold ? 'bold ' : ''}${size}px sans-serif`, direction: isFromRight ? 'rtl' : 'ltr',
        textAlign: 'left', fillStyle: '#fff'});
      return context.measureText(word);
    },

    // `left` and `top` are the way from the pen on the baseline to the picture's top left corner.
    write: (word, isBold, size) => {
      // Soft rims may reach a pixel beyond the measures.
      const EDGE = 1, MOST_PIXELS = 1e7, measures = writing.start(word, isBold, size);
      const left = -Math.ceil(measures.actualBoundingBoxLeft) - EDGE, top = -Math.ceil(measures.actualBoundingBoxAscent) - EDGE;
      const width = Math.ceil(measures.actualBoundingBoxRight) + EDGE - left;
      const height = Math.ceil(measures.actualBoundingBoxDescent) + EDGE - top;
      if (!(width > 2 * EDGE && height > 2 * EDGE && width * height < MOST_PIXELS)) return {left, top, width: 0, height: 0, data: []};
      Object.assign(writing.context.canvas, {width, height}); // a new size resets everything else
      writing.start(word, isBold, size);
      writing.context.fillText(word, -left, -top);
      return {left, top, width, height, data: writing.context.getImageData(0, 0, width, height).data};
    },

    // Some browsers hide what a canvas holds, since it could tell who the player is: they give other pixels, or throw.
    tellsPixels: () => {
      try {
        return document.createElement('canvas').getContext('2d').getImageData(0, 0, 8, 1).data.every((part) => part < 16);
      } catch (error) {
        return false;
      }
    },

    // Checks each character by itself, since a word may have an unknown one among others. Browsers draw unknown characters as
    // boxes, but some write the character's number inside, so that no two boxes are alike. An ideograph is told from a box by
    // its width: it is as wide as it is high. Any other character that such a browser draws as a box counts as known.
    canWrite: (word) => Array.from(word).every((character) => {
      const SIZE = 24, pixels = (text) => writing.write(text, false, SIZE).data.join();
      if (!(character in writing.isKnown)) {
        if (writing.hasPixels === null) writing.hasPixels = writing.tellsPixels();
        writing.isKnown[character] = writing.hasPixels && (/\p{Ideographic}/u.test(character)
          ? Math.round(writing.start(character, false, SIZE).width) === SIZE
          : pixels(character) !== (writing.unknown = writing.unknown || pixels('\u{10ffff}')));
      }
      return writing.isKnown[character];
    }),
  },

  web_word_width__deps: ['$writing'],
  web_word_width: function(text, isBold) {
    const word = UTF8ToString(text), SIZE = 100;
    return writing.canWrite(word) ? writing.start(word, isBold, SIZE).width / SIZE : 0;
  },

  // Returns the pixels, which the caller frees, and writes left, top, width and height to `place`.
  web_word__deps: ['$writing', 'malloc'],
  web_word: function(text, isBold, size, place) {
    const {left, top, width, height, data} = writing.write(UTF8ToString(text), isBold, size);
    HEAP32.set([left, top, width, height], place >> 2);
    const pixels = _malloc(data.length);
    HEAPU8.set(data, pixels);
    return pixels;
  },
});
