/*
 * Holds the Czech terms as data: an array of paragraphs, each an array of pieces that read as one
 * run of text in order. A piece is a plain string, the result of strong or center, or an address
 * taken from links. Those helpers are called once, when the module is first imported, and the
 * finished array is then shared by whoever loads it. The paragraphs depend on one another through
 * section numbers and defined terms written out in the text, so their order and numbering are part
 * of the meaning.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Section numbers are typed by hand: the opening notice points to 10, the acceptance paragraph to
 * 5, 10.l to 10.k and 10.n to 10.f, so moving a clause means updating these too. „Služby“ and
 * „Spor“ are defined terms and keep their capital wherever the defined sense is meant. Claims
 * about intellectual property are excluded from „Spor“ in 10.a, which keeps them out of the
 * arbitration in 10.c. The cap in section 9 is the larger of two sums: someone who paid 10 dollars
 * in the twelve months is covered up to 25, someone who paid 40 up to 40.
 */
export const cs: Wording = [
  [center('PODMÍNKY SLUŽBY KESTRAVEL')],
  [
    strong(
      'UPOZORNĚNÍ: ČLÁNEK 10 VÁS ZAVAZUJE ŘEŠIT SPORY S NÁMI V INDIVIDUÁLNÍM ZÁVAZNÉM ROZHODČÍM ŘÍZENÍ. OMEZUJE, ČEHO SE MŮŽETE DOMÁHAT U SOUDU A DOKDY LZE NÁROK UPLATNIT, A VYLUČUJE HROMADNÁ ŘÍZENÍ.',
    ),
  ],
  [
    'Tato smlouva se uzavírá mezi vámi a společností Halvorn a jejími přidruženými společnostmi (společně „HVT“ nebo „my“). Vztahuje se na Kestravel, náš obchod s aplikacemi pro vaše úložné zařízení, včetně souvisejícího softwaru, webových stránek a online služeb („Služby“).',
  ],
  [
    strong(
      'PŘIJETÍM TÉTO SMLOUVY NEBO POUŽÍVÁNÍM SLUŽEB SOUHLASÍTE, ŽE JSTE VÁZÁNI TOUTO SMLOUVOU A PROHLÁŠENÍM HVT O OCHRANĚ SOUKROMÍ UVEDENÝM V ČLÁNKU 5. POKUD NESOUHLASÍTE, SLUŽBY NEPOUŽÍVEJTE.',
    ),
  ],
  [
    'Tuto smlouvu můžeme měnit. O důležitých změnách vás uvědomíme před nabytím jejich účinnosti a dalším používáním Služeb je přijímáte. K používání Služeb vám musí být alespoň 18 let nebo musíte být v místě bydliště zletilí.',
  ],
  [strong('1. POUŽÍVÁNÍ SLUŽEB A JEHO MEZE')],
  [
    'Dodržujete-li tuto smlouvu, udělujeme vám osobní, omezenou, nevýhradní licenci k používání Služeb s naším úložným zařízením, které vlastníte nebo do něhož jste byli pozváni. Licenci nesmíte převést.',
  ],
  [
    'Služby umožňují vyhledávat, instalovat a používat aplikace pro vaše úložné zařízení. Některé aplikace vytváříme my, jiné třetí osoby. Aplikace může mít vlastní podmínky, které platí vedle těchto.',
  ],
  [
    'Služby nesmíte používat k porušování zákona či práv jiných, k šíření škodlivého softwaru ani k neoprávněnému vniknutí do systému. Služby nesmíte narušovat, kopírovat, přeprodávat ani zpětně analyzovat, ledaže to zákon výslovně dovoluje.',
  ],
  [strong('2. PRÁVA VYHRAZENÁ NÁM A NAŠIM POSKYTOVATELŮM LICENCÍ')],
  [
    'Služby se licencují, neprodávají. My a naši poskytovatelé licencí si ponecháváme všechna práva, která vám tato smlouva výslovně neuděluje. Vaše soubory zůstávají vaše.',
  ],
  [strong('3. ZAŘÍZENÍ JINÝCH VÝROBCŮ')],
  [
    'K používání Služeb můžete potřebovat telefon, počítač nebo jiné zařízení jiného výrobce. Za taková zařízení neodpovídáme a nezaručujeme, že Služby budou fungovat s každým z nich.',
  ],
  [strong('4. AKTUALIZACE')],
  [
    'Služby a aplikace ve vašem úložném zařízení můžeme aktualizovat, a to i automaticky a bez upozornění. Aktualizace může funkce přidat, změnit nebo odebrat. Tato smlouva se vztahuje na každou aktualizaci.',
  ],
  [strong('5. REGISTRACE, OSOBNÍ ÚDAJE, PLATBY A DANĚ')],
  [
    'K používání Služeb potřebujete účet, jehož údaje musíte udržovat správné. Údaje o vašem účtu, zařízení a používání Služeb shromažďujeme, jak popisuje ',
    strong('Prohlášení HVT o ochraně soukromí'),
    ', které najdete na adrese ',
    links.privacyStatement,
    '. Zapnete-li aplikaci jiného výrobce, předáme mu údaje, které aplikace potřebuje, v rozsahu, jaký dovoluje ',
    strong('Prohlášení HVT o ochraně soukromí'),
    '. Nakládání tohoto výrobce s údaji upravují jeho vlastní zásady, nikoli ',
    strong('Prohlášení HVT o ochraně soukromí'),
    '.',
  ],
  [
    'Některé aplikace jsou placené. Platby zpracovává externí poskytovatel podle vlastních podmínek. Nákupy jsou konečné, nestanoví-li zákon nebo nabídka jinak.',
  ],
  ['Nesete veškeré daně a poplatky ze svých nákupů a z používání Služeb, s výjimkou daní z našich příjmů.'],
  [strong('6. VAŠE PŘIHLAŠOVACÍ ÚDAJE')],
  [
    'Uživatelské jméno a heslo uchovávejte v tajnosti. Odpovídáte za to, co se s vaším účtem děje. Domníváte-li se, že ho někdo použil bez vašeho svolení, ihned nám to oznamte.',
  ],
  [strong('7. OBSAH A SLUŽBY TŘETÍCH OSOB')],
  [
    'Služby mohou vést k obsahu, aplikacím a službám třetích osob, které nekontrolujeme ani nedoporučujeme. Vyřizujeme oznámení o porušení práv a můžeme rušit účty těch, kdo je porušují opakovaně, jak stanoví ',
    strong('Zásady HVT pro autorská práva'),
    ', které najdete na adrese ',
    links.copyright,
    '.',
  ],
  [
    'O tom, které aplikace třetích osob se nabízejí, rozhodujeme my a kteroukoli můžeme kdykoli omezit nebo stáhnout. Nezaručujeme, že aplikace zůstane dostupná.',
  ],
  [strong('8. VYLOUČENÍ ZÁRUK')],
  [
    'V ROZSAHU POVOLENÉM ZÁKONEM SE SLUŽBY POSKYTUJÍ „TAK, JAK JSOU“ A „PODLE DOSTUPNOSTI“. NEPOSKYTUJEME ŽÁDNOU VÝSLOVNOU ANI PŘEDPOKLÁDANOU ZÁRUKU, VČETNĚ ZÁRUKY PRODEJNOSTI, VHODNOSTI K URČITÉMU ÚČELU NEBO NEPORUŠENÍ PRÁV.',
  ],
  [
    'NEZARUČUJEME, ŽE SLUŽBY BUDOU NEPŘETRŽITÉ, BEZPEČNÉ NEBO BEZ CHYB. UCHOVÁVEJTE SAMOSTATNOU KOPII SVÝCH SOUBORŮ. VAŠE ZÁKONNÁ PRÁVA SPOTŘEBITELE NEJSOU DOTČENA.',
  ],
  [strong('9. OMEZENÍ ODPOVĚDNOSTI')],
  [
    'V ROZSAHU POVOLENÉM ZÁKONEM MY ANI NAŠI POSKYTOVATELÉ LICENCÍ NEODPOVÍDÁME ZA NEPŘÍMÉ, NAHODILÉ NEBO NÁSLEDNÉ ŠKODY ANI ZA ZTRÁTU DAT ČI UŠLÝ ZISK VZNIKLÉ V SOUVISLOSTI SE SLUŽBAMI.',
  ],
  [
    'NAŠE CELKOVÁ ODPOVĚDNOST JE OMEZENA ČÁSTKOU, KTEROU JSTE ZA SLUŽBY ZAPLATILI BĚHEM DVANÁCTI MĚSÍCŮ PŘED UPLATNĚNÍM NÁROKU, NEBO ČÁSTKOU 25 AMERICKÝCH DOLARŮ, JE-LI VYŠŠÍ. NIC ZDE NEOMEZUJE ODPOVĚDNOST, KTEROU PODLE ZÁKONA OMEZIT NELZE.',
  ],
  [strong('10. SPORY A ROZHODČÍ ŘÍZENÍ')],
  [
    strong('a. Spory.'),
    ' „Sporem“ je každý nárok nebo neshoda mezi vámi a námi ohledně Služeb nebo této smlouvy, bez ohledu na právní důvod. ',
    strong('NÁROKY TÝKAJÍCÍ SE PLATNOSTI NEBO PORUŠENÍ PRÁV DUŠEVNÍHO VLASTNICTVÍ NEJSOU SPORY.'),
  ],
  [
    strong('b. Oznámení Sporu.'),
    ' Kdo Spor vznáší, musí nejprve druhé straně písemně sdělit své jméno, adresu, skutkové okolnosti a požadavek. Pište našemu právnímu oddělení na adresu z obalu zařízení. Obě strany se pak 60 dní pokoušejí věc urovnat smírně.',
  ],
  [
    strong('c. Závazné rozhodčí řízení.'),
    ' Spor, který se takto neurovná, rozhodne nestranný rozhodce. ',
    strong('VY I MY SE VZDÁVÁME PRÁVA NA ROZHODNUTÍ SPORU SOUDCEM NEBO POROTOU.'),
    ' Nález je konečný a může ho vykonat každý příslušný soud.',
  ],
  [
    strong('d. Drobné nároky.'),
    ' Spor můžete místo toho předložit soudu pro drobné nároky v místě bydliště, splňuje-li jeho požadavky.',
  ],
  [
    strong(
      'e. LHŮTA. V ROZSAHU POVOLENÉM ZÁKONEM MUSÍ BÝT NÁROK UPLATNĚN DO JEDNOHO ROKU ODE DNE, KDY MOHL BÝT UPLATNĚN POPRVÉ. POTÉ HO UPLATNIT NELZE.',
    ),
  ],
  [
    strong(
      'f. VYLOUČENÍ HROMADNÝCH ŘÍZENÍ. KAŽDÝ SPOR SE ROZHODUJE INDIVIDUÁLNĚ. VY ANI MY NESMÍME ZAHÁJIT HROMADNÉ NEBO ZÁSTUPNÉ SOUDNÍ ČI ROZHODČÍ ŘÍZENÍ ANI SE K NĚMU PŘIPOJIT.',
    ),
  ],
  [
    strong('g. Pravidla a postup.'),
    ' Řízení se řídí spotřebitelskými pravidly rozhodčí instituce, která jsou zveřejněna na adrese ',
    links.arbitration,
    ' a použijí se, pokud jsou v souladu s tímto článkem.',
  ],
  [
    strong('h. Zahájení rozhodčího řízení.'),
    ' Vyplňte návrh na zahájení řízení, který najdete na adrese ',
    links.arbitration,
    '. Jedno vyhotovení zašlete nám a druhé kanceláři instituce uvedené na adrese ',
    links.arbitration,
    ' (spolu s poplatkem za podání).',
  ],
  [
    strong('i. Jednání.'),
    ' Jednání se koná telefonicky nebo přes video, případně osobně poblíž vašeho bydliště, považuje-li to rozhodce za nutné. Strany se mohou dohodnout na rozhodnutí pouze na základě listin.',
  ],
  [
    strong('j. Poplatky.'),
    ' Hradíme poplatky instituce i odměnu rozhodce a vrátíme vám poplatek za podání, ledaže rozhodce shledá váš nárok zjevně bezdůvodným.',
  ],
  [
    strong('k. Nález převyšující naši poslední nabídku.'),
    ' Přizná-li vám rozhodce více, než činila naše poslední písemná nabídka, zaplatíme přiznanou částku nebo 1 000 amerických dolarů, podle toho, co je více.',
  ],
  [
    strong('l. Náklady právního zastoupení.'),
    ' V případě podle článku 10.k uhradíme i vaše přiměřené náklady právního zastoupení. Náhradu svých nákladů nebudeme požadovat, ledaže rozhodce shledá váš nárok zjevně bezdůvodným.',
  ],
  [
    strong('m. Odmítnutí.'),
    ' Tento článek můžete odmítnout, napíšete-li nám do 30 dnů od prvního přijetí smlouvy. Zbytek smlouvy pak zůstává v platnosti.',
  ],
  [
    strong('n. Oddělitelnost.'),
    ' Nelze-li článek 10.f u některého Sporu vymáhat, rozhodne tento Spor soud. Nelze-li vymáhat jinou část tohoto článku, zbytek platí dál.',
  ],
  [strong('11. VLÁDNÍ UŽIVATELÉ')],
  [
    'Služby jsou komerčním počítačovým softwarem vyvinutým ze soukromých prostředků. Orgány vlády Spojených států i kterékoli jiné získávají jen práva, která tato smlouva dává každému uživateli.',
  ],
  [strong('12. KONTROLA VÝVOZU')],
  [
    'Musíte dodržovat vývozní a sankční předpisy, které se na Služby vztahují. Nesmíte je používat v zemi ani předávat do země nebo osobě, u nichž to tyto předpisy zakazují.',
  ],
  [strong('13. ODŠKODNĚNÍ')],
  [
    'V rozsahu povoleném zákonem nás odškodníte za nároky třetích osob, včetně přiměřených právních nákladů, vzniklé tím, že jste při používání Služeb porušili tuto smlouvu nebo zákon.',
  ],
  [strong('14. UKONČENÍ')],
  [
    'Smlouvu můžete kdykoli ukončit tím, že vypnete své aplikace a přestanete Služby používat. Váš přístup můžeme pozastavit nebo ukončit, porušíte-li smlouvu nebo přestaneme-li Služby poskytovat.',
  ],
  ['S ukončením smlouvy zaniká i vaše licence. Články 2, 5, 8 až 10, 13, 14 a 17 platí dál.'],
  [strong('15. SOUČÁSTI S OTEVŘENÝM ZDROJOVÝM KÓDEM')],
  [
    'Služby obsahují software s otevřeným zdrojovým kódem pod vlastními licencemi. Dává-li vám taková licence více práv než tato smlouva, má přednost.',
  ],
  [strong('16. PODPORA A PODNĚTY')],
  [
    'Pomoc se Službami najdete na adrese ',
    links.support,
    '. U aplikace jiného výrobce se obraťte na něj. Nápady a podněty, které nám pošlete, můžeme volně a bezúplatně využít.',
  ],
  [strong('17. OBECNÁ USTANOVENÍ')],
  [
    'Tato smlouva je úplným ujednáním mezi vámi a námi o Službách. Nelze-li některou její část vymáhat, zbytek zůstává v platnosti. Neuplatněním práva se ho nevzdáváme. Smlouvu nesmíte postoupit; my ji můžeme postoupit právnímu nástupci. Řídí se právem místa našeho sídla, aniž by vás zbavovala ochrany kogentních předpisů místa vašeho bydliště.',
  ],
  ['Poslední aktualizace: červenec 2018'],
];
