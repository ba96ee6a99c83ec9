/*
 * Holds the Slovak terms of service as plain data, built once when the module loads and shared by
 * whatever imports it. The outer array is the document in reading order, and each inner array is
 * one paragraph made of text pieces. Plain strings carry ordinary text, strong and center wrap
 * pieces that need emphasis or a centred title, and links supplies the web addresses, so no
 * address is typed into the prose. The helpers run and the link values are read during loading, so
 * a later change to links would not by itself rebuild these paragraphs. There is no logic here
 * beyond those calls.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Section numbers are typed by hand, so adding, removing or reordering a section means correcting
 * each reference: the opening warning cites 10, the acceptance paragraph cites 5, clause l relies
 * on 10.k, clause n on 10.f, and section 14 lists the sections that survive termination. Spaces
 * around bold text and links sit inside the neighbouring strings; trimming them can run words
 * together. Capitalised „Spor“ and „Služby“ are defined terms and must keep that spelling. The
 * section 9 cap is the larger of twelve months' payments and 25 dollars: paying 10 gives 25,
 * paying 40 gives 40.
 */
export const sk: Wording = [
  [center('PODMIENKY SLUŽBY KESTRAVEL')],
  [
    strong(
      'UPOZORNENIE: ČLÁNOK 10 VÁS ZAVÄZUJE RIEŠIŤ SPORY S NAMI V INDIVIDUÁLNOM ZÁVÄZNOM ROZHODCOVSKOM KONANÍ. OBMEDZUJE, ČOHO SA MÔŽETE DOMÁHAŤ NA SÚDE A DOKEDY MOŽNO NÁROK UPLATNIŤ, A VYLUČUJE HROMADNÉ KONANIA.',
    ),
  ],
  [
    'Táto zmluva sa uzatvára medzi vami a spoločnosťou Halvorn a jej pridruženými spoločnosťami (spolu „HVT“ alebo „my“). Vzťahuje sa na Kestravel, náš obchod s aplikáciami pre vaše úložné zariadenie, spolu so softvérom, webovými stránkami a online službami, ktoré k nemu patria („Služby“).',
  ],
  [
    strong(
      'PRIJATÍM TEJTO ZMLUVY ALEBO POUŽÍVANÍM SLUŽIEB SÚHLASÍTE, ŽE VÁS ZAVÄZUJE TÁTO ZMLUVA AJ VYHLÁSENIE HVT O OCHRANE SÚKROMIA UVEDENÉ V ČLÁNKU 5. AK NESÚHLASÍTE, SLUŽBY NEPOUŽÍVAJTE.',
    ),
  ],
  [
    'Túto zmluvu môžeme meniť. Dôležité zmeny vám oznámime skôr, než nadobudnú účinnosť, a ďalším používaním Služieb ich prijímate. Na používanie Služieb musíte mať aspoň 18 rokov alebo byť v mieste bydliska plnoletí.',
  ],
  [strong('1. POUŽÍVANIE SLUŽIEB A JEHO HRANICE')],
  [
    'Kým dodržiavate túto zmluvu, udeľujeme vám osobnú, obmedzenú, nevýhradnú licenciu na používanie Služieb s naším úložným zariadením, ktoré vlastníte alebo do ktorého vás pozvali. Túto licenciu nesmiete previesť.',
  ],
  [
    'Služby umožňujú vyhľadávať, inštalovať a používať aplikácie pre vaše úložné zariadenie. Niektoré aplikácie vytvárame my, iné tretie osoby. Aplikácia môže mať vlastné podmienky, ktoré platia popri týchto.',
  ],
  [
    'Služby nesmiete používať na porušovanie zákona či práv iných, na šírenie škodlivého softvéru ani na neoprávnený vstup do systému. Služby nesmiete narúšať, kopírovať, ďalej predávať ani spätne analyzovať, ibaže to zákon výslovne dovoľuje.',
  ],
  [strong('2. PRÁVA VYHRADENÉ NÁM A NAŠIM POSKYTOVATEĽOM LICENCIÍ')],
  [
    'Služby sa poskytujú na základe licencie, nepredávajú sa. My a naši poskytovatelia licencií si ponechávame všetky práva, ktoré vám zmluva výslovne nepriznáva. Vaše súbory zostávajú vaše.',
  ],
  [strong('3. ZARIADENIA INÝCH VÝROBCOV')],
  [
    'Na používanie Služieb môžete potrebovať telefón, počítač alebo iné zariadenie od iného výrobcu. Za takéto zariadenia nezodpovedáme a nezaručujeme, že Služby budú fungovať s každým z nich.',
  ],
  [strong('4. AKTUALIZÁCIE')],
  [
    'Služby a aplikácie vo vašom úložnom zariadení môžeme aktualizovať, a to aj automaticky a bez oznámenia. Aktualizácia môže funkcie pridať, zmeniť alebo odobrať. Zmluva sa vzťahuje na každú aktualizáciu.',
  ],
  [strong('5. REGISTRÁCIA, OSOBNÉ ÚDAJE, PLATBY A DANE')],
  [
    'Na používanie Služieb potrebujete účet, ktorého údaje musíte udržiavať správne. Údaje o vašom účte, zariadení a používaní Služieb zhromažďujeme tak, ako opisuje ',
    strong('Vyhlásenie HVT o ochrane súkromia'),
    ', ktoré si môžete prečítať na adrese ',
    links.privacyStatement,
    '. Keď zapnete aplikáciu iného výrobcu, poskytneme mu údaje, ktoré aplikácia potrebuje, v rozsahu, aký dovoľuje ',
    strong('Vyhlásenie HVT o ochrane súkromia'),
    '. To, čo výrobca s údajmi robí, upravujú jeho vlastné zásady, a nie ',
    strong('Vyhlásenie HVT o ochrane súkromia'),
    '.',
  ],
  [
    'Niektoré aplikácie sú spoplatnené. Platby spracúva externý poskytovateľ podľa vlastných podmienok. Nákupy sú konečné, ak zákon alebo ponuka neurčuje inak.',
  ],
  ['Znášate všetky dane a poplatky zo svojich nákupov a z používania Služieb okrem daní z našich príjmov.'],
  [strong('6. VAŠE PRIHLASOVACIE ÚDAJE')],
  [
    'Používateľské meno a heslo držte v tajnosti. Zodpovedáte za to, čo sa s vaším účtom robí. Ak sa domnievate, že ho niekto použil bez vášho súhlasu, ihneď nám to oznámte.',
  ],
  [strong('7. OBSAH A SLUŽBY TRETÍCH OSÔB')],
  [
    'Služby môžu viesť k obsahu, aplikáciám a službám tretích osôb, ktoré nekontrolujeme ani neodporúčame. Vybavujeme oznámenia o porušení práv a môžeme rušiť účty opakovaných porušovateľov, ako to ustanovujú ',
    strong('Zásady HVT o autorských právach'),
    ', ktoré si môžete prečítať na adrese ',
    links.copyright,
    '.',
  ],
  [
    'O tom, ktoré aplikácie tretích osôb sa ponúkajú, rozhodujeme my a ktorúkoľvek môžeme kedykoľvek obmedziť alebo stiahnuť z ponuky. Nezaručujeme, že aplikácia zostane dostupná.',
  ],
  [strong('8. VYLÚČENIE ZÁRUK')],
  [
    'V ROZSAHU POVOLENOM ZÁKONOM SA SLUŽBY POSKYTUJÚ „TAK, AKO SÚ“ A „PODĽA DOSTUPNOSTI“. NEPOSKYTUJEME ŽIADNU VÝSLOVNÚ ANI PREDPOKLADANÚ ZÁRUKU VRÁTANE ZÁRUKY PREDAJNOSTI, VHODNOSTI NA URČITÝ ÚČEL ALEBO NEPORUŠENIA PRÁV.',
  ],
  [
    'NEZARUČUJEME, ŽE SLUŽBY BUDÚ NEPRETRŽITÉ, BEZPEČNÉ ALEBO BEZ CHÝB. UCHOVÁVAJTE SI SAMOSTATNÚ KÓPIU SVOJICH SÚBOROV. VAŠE ZÁKONNÉ PRÁVA SPOTREBITEĽA TÝM NIE SÚ DOTKNUTÉ.',
  ],
  [strong('9. OBMEDZENIE ZODPOVEDNOSTI')],
  [
    'V ROZSAHU POVOLENOM ZÁKONOM MY ANI NAŠI POSKYTOVATELIA LICENCIÍ NEZODPOVEDÁME ZA NEPRIAME, NÁHODNÉ ALEBO NÁSLEDNÉ ŠKODY ANI ZA STRATU DÁT ČI UŠLÝ ZISK, KTORÉ VZNIKNÚ V SÚVISLOSTI SO SLUŽBAMI.',
  ],
  [
    'NAŠA CELKOVÁ ZODPOVEDNOSŤ JE OBMEDZENÁ NA SUMU, KTORÚ STE ZA SLUŽBY ZAPLATILI ZA DVANÁSŤ MESIACOV PRED UPLATNENÍM NÁROKU, ALEBO NA 25 AMERICKÝCH DOLÁROV, AK JE TO VIAC. NIČ TU NEOBMEDZUJE ZODPOVEDNOSŤ, KTORÚ PODĽA ZÁKONA NEMOŽNO OBMEDZIŤ.',
  ],
  [strong('10. SPORY A ROZHODCOVSKÉ KONANIE')],
  [
    strong('a. Spory.'),
    ' „Spor“ je každý nárok alebo nezhoda medzi vami a nami v súvislosti so Službami alebo touto zmluvou bez ohľadu na právny základ. ',
    strong('NÁROKY TÝKAJÚCE SA PLATNOSTI ALEBO PORUŠENIA PRÁV DUŠEVNÉHO VLASTNÍCTVA NIE SÚ SPORMI.'),
  ],
  [
    strong('b. Oznámenie Sporu.'),
    ' Kto Spor začína, musí najprv druhej strane písomne oznámiť svoje meno, adresu, skutkový stav a požiadavku. Píšte nášmu právnemu oddeleniu na adresu uvedenú na obale zariadenia. Obe strany sa potom 60 dní usilujú vec vyriešiť zmierom.',
  ],
  [
    strong('c. Záväzné rozhodcovské konanie.'),
    ' Spor, ktorý sa takto nevyrieši, rozhodne nestranný rozhodca. ',
    strong('VY AJ MY SA VZDÁVAME PRÁVA, ABY O SPORE ROZHODOL SUDCA ALEBO POROTA.'),
    ' Rozhodcovský rozsudok je konečný a vykonať ho môže každý príslušný súd.',
  ],
  [
    strong('d. Drobné nároky.'),
    ' Spor môžete namiesto toho predložiť súdu pre drobné nároky v mieste bydliska, ak spĺňa jeho požiadavky.',
  ],
  [
    strong(
      'e. LEHOTA. V ROZSAHU POVOLENOM ZÁKONOM SA NÁROK MUSÍ UPLATNIŤ DO JEDNÉHO ROKA ODO DŇA, KEĎ SA MOHOL UPLATNIŤ PO PRVÝ RAZ. POTOM HO UŽ UPLATNIŤ NEMOŽNO.',
    ),
  ],
  [
    strong(
      'f. VYLÚČENIE HROMADNÝCH KONANÍ. O KAŽDOM SPORE SA ROZHODUJE INDIVIDUÁLNE. VY ANI MY NESMIEME ZAČAŤ HROMADNÉ ALEBO ZÁSTUPNÉ SÚDNE ČI ROZHODCOVSKÉ KONANIE ANI SA K NEMU PRIPOJIŤ.',
    ),
  ],
  [
    strong('g. Pravidlá a postup.'),
    ' Konanie sa riadi spotrebiteľskými pravidlami rozhodcovskej inštitúcie, ktoré sú zverejnené na adrese ',
    links.arbitration,
    ' a použijú sa, pokiaľ sú v súlade s týmto článkom.',
  ],
  [
    strong('h. Začatie rozhodcovského konania.'),
    ' Vyplňte návrh na začatie konania, ktorý nájdete na adrese ',
    links.arbitration,
    '. Jedno vyhotovenie pošlite nám a druhé kancelárii inštitúcie uvedenej na adrese ',
    links.arbitration,
    ' (spolu s poplatkom za podanie).',
  ],
  [
    strong('i. Pojednávania.'),
    ' Pojednávanie sa koná telefonicky alebo cez video, prípadne osobne v blízkosti vášho bydliska, ak to rozhodca považuje za potrebné. Strany sa môžu dohodnúť na rozhodnutí len na základe listín.',
  ],
  [
    strong('j. Poplatky.'),
    ' Hradíme poplatky inštitúcie aj odmenu rozhodcu a vrátime vám poplatok za podanie, ibaže rozhodca uzná váš nárok za zjavne neopodstatnený.',
  ],
  [
    strong('k. Priznanie vyššej sumy, než bola naša posledná ponuka.'),
    ' Ak vám rozhodca prizná viac, než bola naša posledná písomná ponuka, zaplatíme priznanú sumu alebo 1 000 amerických dolárov podľa toho, čo je viac.',
  ],
  [
    strong('l. Trovy právneho zastúpenia.'),
    ' V prípade podľa článku 10.k uhradíme aj vaše primerané trovy právneho zastúpenia. Náhradu svojich trov nebudeme žiadať, ibaže rozhodca uzná váš nárok za zjavne neopodstatnený.',
  ],
  [
    strong('m. Odmietnutie.'),
    ' Tento článok môžete odmietnuť, ak nám napíšete do 30 dní od prvého prijatia zmluvy. Zvyšok zmluvy potom zostáva v platnosti.',
  ],
  [
    strong('n. Oddeliteľnosť.'),
    ' Ak pri niektorom Spore nemožno vymáhať článok 10.f, rozhodne o tomto Spore súd. Ak nemožno vymáhať inú časť tohto článku, zvyšok platí naďalej.',
  ],
  [strong('11. VLÁDNI POUŽÍVATELIA')],
  [
    'Služby sú komerčným počítačovým softvérom vyvinutým zo súkromných prostriedkov. Orgány vlády Spojených štátov aj ktorejkoľvek inej získavajú len tie práva, ktoré táto zmluva dáva každému používateľovi.',
  ],
  [strong('12. KONTROLA VÝVOZU')],
  [
    'Musíte dodržiavať vývozné a sankčné predpisy, ktoré sa na Služby vzťahujú. Nesmiete ich používať v krajine ani ich poskytnúť do krajiny alebo osobe, pri ktorých to tieto predpisy zakazujú.',
  ],
  [strong('13. ODŠKODNENIE')],
  [
    'V rozsahu povolenom zákonom nás odškodníte za nároky tretích osôb vrátane primeraných právnych nákladov, ktoré vzniknú preto, že ste pri používaní Služieb porušili túto zmluvu alebo zákon.',
  ],
  [strong('14. UKONČENIE')],
  [
    'Zmluvu môžete kedykoľvek ukončiť tak, že vypnete svoje aplikácie a prestanete Služby používať. Váš prístup môžeme pozastaviť alebo ukončiť, ak zmluvu porušíte alebo ak Služby prestaneme poskytovať.',
  ],
  ['So zmluvou zaniká aj vaša licencia. Články 2, 5, 8 až 10, 13, 14 a 17 platia naďalej.'],
  [strong('15. SÚČASTI S OTVORENÝM ZDROJOVÝM KÓDOM')],
  [
    'Služby obsahujú softvér s otvoreným zdrojovým kódom, ktorý má vlastné licencie. Ak vám takáto licencia dáva viac práv než táto zmluva, má prednosť.',
  ],
  [strong('16. PODPORA A PODNETY')],
  [
    'Pomoc so Službami nájdete na adrese ',
    links.support,
    '. Pri aplikácii iného výrobcu sa obráťte naňho. Nápady a podnety, ktoré nám pošlete, môžeme voľne a bezodplatne využiť.',
  ],
  [strong('17. VŠEOBECNÉ USTANOVENIA')],
  [
    'Táto zmluva je úplnou dohodou medzi vami a nami o Službách. Ak niektorú jej časť nemožno vymáhať, zvyšok zostáva v platnosti. Neuplatnením práva sa ho nevzdávame. Zmluvu nesmiete postúpiť; my ju môžeme postúpiť právnemu nástupcovi. Riadi sa právom miesta nášho sídla, pričom vás nezbavuje ochrany kogentných predpisov miesta vášho bydliska.',
  ],
  ['Posledná aktualizácia: júl 2018'],
];
