"""usage: closest.py WORDS    prints the three lines of the input whose words are most like these"""
import difflib, re, sys


def likeness(line):
    words = re.findall(r"\w+", line.lower())
    return sum(max(difflib.SequenceMatcher(None, wanted, word).ratio() for word in words)
               for wanted in sys.argv[1].lower().split())


print(*sorted(map(str.strip, sys.stdin), key=likeness, reverse=True)[:3], sep="\n")
