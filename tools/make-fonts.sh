#!/usr/bin/env bash
# usage: make-fonts.sh OUT     the game's fonts, cut down to what it can meet. Does nothing if up to date.
#   regular.ttf, bold.ttf  Latin, Greek and Cyrillic, with kerning
#   sans.otf               what those lack: the Chinese of the texts, and the common characters of Chinese, Japanese
#                          and Korean for the names of players
set -euo pipefail
self=$(readlink -f "$0"); texts=$(dirname "$self")/../texts
roboto=/usr/share/fonts/truetype/roboto/unhinted
noto=/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc
mkdir -p "$1"
stamp=$(cat "$self" "$texts"/*.json | sha256sum)$(stat -c ' %s' "$roboto"/RobotoCondensed-{Regular,Bold}.ttf "$noto")
[ "$(cat "$1/.stamp" 2>/dev/null)" = "$stamp" ] && exit 0
echo "making the fonts"
/usr/bin/python3 - "$1" "$texts" "$roboto" "$noto" <<'PYTHON'
import glob, json, sys
from fontTools import subset
from fontTools.ttLib import TTFont, newTable
from fontTools.ttLib.tables._k_e_r_n import KernTable_format_0

out, texts, roboto, noto = sys.argv[1:]
WESTERN = [*range(0x20, 0x250), *range(0x370, 0x530), *range(0x1E00, 0x1F00), *range(0x2000, 0x2070), *range(0x20A0, 0x20C0),
           0x2022, 0x2116, 0x2122, 0x2212, 0xFFFD]

def cut(font, characters, target, keep=()):
    options = subset.Options(layout_features=[], hinting=False, notdef_outline=True, glyph_names=False, name_IDs=[0, 1, 2, 13, 14])
    options.drop_tables += ["GSUB", "GPOS", "GDEF", "BASE", "VORG", "vhea", "vmtx"]
    subsetter = subset.Subsetter(options)
    subsetter.populate(unicodes=characters)
    subsetter.subset(font)
    for table in keep:
        font[table.tableTag] = table
    subset.save_font(font, target, options)

def kerning(font):
    """The pairs of GPOS as a plain table, which FreeType reads by itself. Digits keep their common width."""
    names = font.getBestCmap()
    western = {names[c]: c for c in range(0x20, 0x180) if c in names}
    gpos = font["GPOS"].table
    lookups = {i for f in gpos.FeatureList.FeatureRecord if f.FeatureTag == "kern" for i in f.Feature.LookupListIndex}
    pairs = {}
    for table in (t for i in lookups for t in gpos.LookupList.Lookup[i].SubTable):
        covered = [g for g in table.Coverage.glyphs if g in western]
        if table.Format == 1:
            found = ((left, p.SecondGlyph, p.Value1) for left in covered
                     for p in table.PairSet[table.Coverage.glyphs.index(left)].PairValueRecord)
        else:
            first, second = table.ClassDef1.classDefs, table.ClassDef2.classDefs
            found = ((left, right, table.Class1Record[first.get(left, 0)].Class2Record[second.get(right, 0)].Value1)
                     for left in covered for right in western)
        for left, right, value in found:
            digits = {chr(western.get(g, 0)) for g in (left, right)} <= set("0123456789,.")
            if right in western and not digits:
                pairs.setdefault((left, right), getattr(value, "XAdvance", 0) or 0)
    table = KernTable_format_0()
    table.version, table.coverage, table.kernTable = 0, 1, {pair: value for pair, value in pairs.items() if value}
    kern = newTable("kern")
    kern.version, kern.kernTables = 0, [table]
    return kern

for weight in "Regular", "Bold":
    font = TTFont(f"{roboto}/RobotoCondensed-{weight}.ttf")
    cut(font, WESTERN, f"{out}/{weight.lower()}.ttf", [kerning(font)])

def rows(codec, first, last):  # of a national standard, which sorts its common characters to the front
    both = (bytes([row + 160, cell + 160]).decode(codec, "ignore") for row in range(first, last + 1) for cell in range(1, 95))
    return {ord(c) for c in both if c}

used = {ord(c) for name in glob.glob(texts + "/*.json") for text in json.load(open(name, encoding="utf-8")).values() for c in text}
common = rows("gb2312", 16, 55) | rows("euc_jp", 16, 47) | rows("euc_kr", 16, 40)
cut(TTFont(noto, fontNumber=2), used | common | {*range(0x3000, 0x3100), *range(0xFF00, 0xFFF0)}, out + "/sans.otf")
PYTHON
echo "$stamp" > "$1/.stamp"
