/*
 * Holds the Hungarian end-user licence agreement as plain data: an ordered array whose entries are
 * the blocks of the text, from title and dispute notice through clauses 1 to 40. An entry is
 * itself an array of pieces, usually one string, but split wherever an address from links has to
 * appear mid-sentence. The pieces of an entry make a sentence only when joined in order with
 * nothing added between them, because the strings carry their own spaces and punctuation around
 * the address. Nothing is computed here beyond reading those links when the module loads, so the
 * addresses stay out of the translated prose.
 */
import { links, type Wording } from '../../wording';

/**
 * Clause numbers are typed into the strings, so order and cross-references must be kept by hand.
 * Inserting a clause before 23, for example, would leave clauses 2 and 22 pointing at the
 * newcomer, and would also shift the 25 cited in clause 35, the 37 cited in the opening notice,
 * and the 24 and 36–40 in the unnumbered survival entry between clauses 18 and 19. Clauses 19 and
 * 20 spread over several entries, a heading followed by lettered items, so an entry's index isn't
 * its clause number. The empty first entry also puts the title at index 1.
 */
export const hu: Wording = [
  [],
  ['VÉGFELHASZNÁLÓI LICENCSZERZŐDÉS'],
  [
    'TÁJÉKOZTATÓ A JOGVITÁK RENDEZÉSÉRŐL. Ez a szerződés Ön és az eszközén, valamint annak csomagolásán gyártóként feltüntetett társaság („mi”) között jön létre. Ha nem értünk egyet, a 37. pont alkalmazandó: először közösen keresünk megoldást, és csak azután dönthet bíróság. Kérjük, az elfogadás előtt figyelmesen olvassa el ezt a pontot.',
  ],
  [
    '1. A SZERZŐDÉS TÁRGYA. A szerződés erre az alkalmazásra, a tárolóeszközén futó szoftverre, a kettőt összekötő online szolgáltatásokra, valamint az ezekhez nyújtott minden frissítésre és útmutatóra terjed ki. Ezek együtt a „Szoftver”. Az „Eszköz” az a tárolóeszközünk, amelyet a Szoftverrel használ. A „Tartalom” azon fényképek, videók, dokumentumok és egyéb fájlok összessége, amelyeket Ön vagy meghívottai Eszközön tárolnak vagy a Szoftverrel küldenek. A Szoftvert használatba adjuk, nem értékesítjük. Magára az Eszközre külön korlátozott jótállás vonatkozik.',
  ],
  [
    'AZ „ELFOGADOM” GOMB MEGÉRINTÉSÉVEL, ILLETVE A SZOFTVER TELEPÍTÉSÉVEL VAGY HASZNÁLATÁVAL ELFOGADJA A SZERZŐDÉST. EGYBEN MEGERŐSÍTI, HOGY ELOLVASTA A ',
    links.privacyInCapitals,
    ' CÍMEN TALÁLHATÓ ADATVÉDELMI NYILATKOZATUNKAT, ÉS BETARTJA A ',
    links.conductInCapitals,
    ' CÍMEN TALÁLHATÓ HASZNÁLATI SZABÁLYZATUNKAT.',
  ],
  [
    'HA NEM FOGADJA EL A SZERZŐDÉST, NE TELEPÍTSE ÉS NE HASZNÁLJA A SZOFTVERT. EKKOR AZ ESZKÖZT VISSZAVIHETI A VÁSÁRLÁS HELYÉRE, AZ ÜZLET VISSZAVÉTELI FELTÉTELEI ÉS A VÁSÁRLÁSRA IRÁNYADÓ JOG SZERINT.',
  ],
  [
    'A szerződést csak akkor fogadhatja el, ha lakóhelye szerint elég idős kötelező erejű szerződés megkötéséhez. Ha nem, szülőjének vagy gyámjának kell Ön helyett elolvasnia és elfogadnia. Ha a Szoftvert vállalkozás vagy más szervezet részére használja, annak nevében fogadja el a szerződést, és megerősíti, hogy erre jogosult; az „Ön” ekkor a szervezetet is jelenti.',
  ],
  [
    '2. AZ ÖN LICENCE. Amíg betartja a szerződést, a Szoftvert telepítheti és használhatja a tulajdonában vagy rendelkezése alatt álló telefonokon, táblagépeken és számítógépeken, valamint Eszközén, Tartalma tárolására, megtekintésére, megosztására és védelmére. Az engedély személyes, ingyenes, nem kizárólagos, és csak a 23. pont szerint vonható vissza. A telepíthető Szoftverről egy biztonsági másolatot készíthet. Minden kifejezetten át nem engedett jogot fenntartunk.',
  ],
  [
    '3. ADATVÉDELEM. A Szoftver működéséhez bizonyos adatokra van szükség Önről, Eszközéről és a használat módjáról. Adatvédelmi nyilatkozatunk leírja, mit és miért gyűjtünk, meddig őrizzük, és milyen választási lehetőségei vannak. Itt olvasható: ',
    links.privacy,
    '. Tartalma az Eszközén marad. Nem tekintünk bele, kivéve, ha Ön kéri, például támogatás igénylésekor, vagy ha jogszabály kötelez rá.',
  ],
  [
    '4. ELFOGADHATÓ HASZNÁLAT. Ön felel azért, amit Ön és meghívottai a Szoftverrel tesznek. Vállalja, hogy betartja használati szabályzatunkat, amely e szerződés része, és itt olvasható: ',
    links.conduct,
    '. Különösen ne használja a Szoftvert jogszabálysértésre, mások megkárosítására vagy zaklatására, kártékony programok terjesztésére, illetve olyan anyag tárolására vagy megosztására, amelynek használatára nem jogosult.',
  ],
  [
    '5. FRISSÍTÉSEK. Frissítéseket adhatunk ki, amelyek hibákat javítanak, biztonsági réseket zárnak be, vagy funkciókat adnak hozzá, módosítanak vagy távolítanak el. Eszköze biztonsága érdekében a Szoftver külön megkérdezése nélkül is kereshet és telepíthet frissítéseket; ha az Eszköz beállításaiban megválaszthatja ennek idejét, választását tiszteletben tartjuk. Egyes funkciók csak frissítés után működhetnek. A frissítések a Szoftver részei, és e szerződés vonatkozik rájuk, ha nincsenek saját feltételeik.',
  ],
  [
    '6. BIZTONSÁG. Dolgozunk a Szoftver támadások elleni védelmén, de egyetlen hálózati termék sem kockázatmentes. Kérjük, tegye meg a magáét: válasszon erős, máshol nem használt jelszót, tartsa titokban, telepítse időben a frissítéseket, és távolítsa el azokat a személyeket és telefonokat, amelyeknek már nem kell hozzáférés. Haladéktalanul értesítsen, ha úgy véli, hogy valaki engedélye nélkül használta a fiókját.',
  ],
  [
    'Ha sebezhetőséget talál a Szoftverben, kérjük, jelentse nekünk, mielőtt másokkal közölné, hogy minden felhasználót megvédhessünk. Írjon a ',
    links.securityMailInCapitals,
    ' címre, vagy kövesse az itt leírt lépéseket: ',
    links.security,
    '. Nem teszünk jogi lépéseket az ellen, aki jóhiszeműen keres sebezhetőséget, nem nyúl más adataihoz, és észszerű időt hagy a válaszra.',
  ],
  [
    '7. AZ ÖN FIÓKJA. A legtöbb funkcióhoz fiók szükséges. Vállalja, hogy helyes adatokat ad meg, naprakészen tartja őket, és jelszavát nem osztja meg. Aki elsőként állít be egy Eszközt, annak tulajdonosává válik, és másokat meghívhat, jóváhagyhat és eltávolíthat. Ön felel mindenért, ami a fiókján keresztül történik, kivéve, ha a visszaélést bejelentette nekünk, vagy az nekünk róható fel.',
  ],
  [
    '8. AZ ÖN TARTALMA. Tartalma az Öné, vagy azé, aki a használatát engedélyezte Önnek. Tulajdonjogára nem tartunk igényt. Engedélyezi, hogy Tartalmát továbbítsuk, átalakítsuk és megjelenítsük, de csak az Ön által használt funkciókhoz szükséges mértékben, például előnézet készítéséhez, fájl telefonra küldéséhez vagy megosztott hivatkozás megnyitásához. Az engedély a Tartalom törlésével vagy a funkció kikapcsolásával megszűnik.',
  ],
  [
    '9. MEGOSZTÁS. Ön dönti el, ki láthatja Tartalmát. Aki megosztási hivatkozást kap, megnyithatja és továbbadhatja, amíg Ön el nem távolítja. Aki már mentett másolatot, a megosztás megszüntetése után is megtartja. Mielőtt másokról képet oszt meg, győződjön meg a hozzájárulásukról.',
  ],
  [
    '10. TILALMAK. Hacsak jogszabály nem ad Önnek e szerződéssel el nem vonható jogot, tilos: (a) a Szoftvert másolni, eladni, bérbe vagy kölcsön adni, illetve allicencbe adni; (b) módosítani vagy belőle más művet készíteni; (c) szétszedni, visszafejteni vagy forráskódját más módon megszerezni próbálni; (d) védelmét vagy műszaki korlátait megkerülni; (e) a szerzői jogi vagy védjegyjelzéseket eltávolítani; vagy (f) versengő termék készítésére használni.',
  ],
  [
    '11. NYÍLT FORRÁSKÓDÚ SZOFTVER. A Szoftver egyes részeit mások nyílt forráskódú licencek alapján teszik elérhetővé. Ezekre eltérés esetén e szerződés helyett a nyílt forráskódú licenc irányadó. A közleményeket és a forráskód beszerzésének módját, ha arra jogosult, az alkalmazás beállításaiban és Eszköze dokumentációjában találja.',
  ],
  [
    '12. MÁSOK SZOLGÁLTATÁSAI ÉS ALKALMAZÁSAI. A Szoftver együttműködhet nem általunk készített szolgáltatásokkal, alkalmazásokkal és eszközökkel, például felhőtárhellyel, amelyből fájlokat importál, vagy televízióval, amelyen videót játszik le. Ezekért készítőik felelnek, és használatukra az ő feltételeik és adatvédelmi szabályaik vonatkoznak. Megváltozhatnak vagy megszűnhetnek, és velük együtt a tőlük függő funkciók is.',
  ],
  [
    '13. ŐRIZZEN MÁSODIK MÁSOLATOT. Bármely tárolóeszköz meghibásodhat, elveszhet vagy megsérülhet. A Tartalma egyetlen példányát őrző Eszköz nem biztonsági mentés. Mindenről, ami fontos Önnek, tartson máshol legalább még egy másolatot. Mielőtt egy Eszközt visszaállít, javíttat, visszaküld vagy elajándékoz, másolja le a megőrizni kívánt Tartalmat, majd törölje az Eszköz adatait.',
  ],
  [
    '14. TÁVOLI HOZZÁFÉRÉS. Hogy Eszközét otthonától távol is elérje, a Szoftver adatokat továbbíthat szervereinken át, vagy kapcsolatot nyithat az útválasztóján keresztül. A távoli hozzáférés internetkapcsolatától, hálózati beállításaitól és tőlünk független szolgáltatásoktól függ. Időnként lassú vagy elérhetetlen lehet.',
  ],
  [
    '15. AZ ONLINE SZOLGÁLTATÁSOK VÁLTOZÁSAI. Az online szolgáltatásokat vagy részeiket módosíthatjuk, korlátozhatjuk vagy megszüntethetjük, például a technológia vagy a jog változása miatt, visszaélések megelőzésére, vagy mert egy Eszköz támogatása lejárt. Ha ezzel Eszköze valamely fő funkciója megszűnik, lehetőség szerint időben értesítjük, hogy menthesse Tartalmát. A Tartalom az Eszközön marad, és otthoni hálózatán elérhető, amíg az Eszköz és szoftvere ezt lehetővé teszi.',
  ],
  [
    '16. KÖLTSÉGEK. A Szoftver ingyenes, hacsak megrendelése előtt egyértelműen mást nem közlünk. Internet- vagy mobilszolgáltatója díjat számíthat fel a Szoftver adatforgalmáért. Az alkalmazás beállításaiban a mentéseket Wi-Fi-re korlátozhatja.',
  ],
  [
    '17. TULAJDONJOG. A Szoftver, annak kialakítása, valamint neveink, logóink és védjegyeink a mi vagy licencadóink tulajdonát képezik, és jogi védelem alatt állnak. A szerződés nem jogosítja fel neveink, logóink vagy védjegyeink használatára.',
  ],
  [
    '18. AZ ÖN ÖTLETEI. Örömmel fogadjuk véleményét. Ha javaslatot küld, azt szabadon, ellenérték és titoktartási kötelezettség nélkül felhasználhatjuk. Kérjük, ne küldjön olyan ötletet, amelyet meg kíván tartani magának.',
  ],
  ['A 10., 17–21., 24. és 36–40. pont a szerződés megszűnése után is alkalmazandó.'],
  ['19. AMIT NEM ÍGÉRÜNK'],
  [
    'a. A SZOFTVERT „ADOTT ÁLLAPOTÁBAN” ÉS „ELÉRHETŐSÉGE SZERINT” BIZTOSÍTJUK. AZ E SZERZŐDÉSBEN KIFEJEZETTEN VÁLLALTAKON TÚL MI ÉS BESZÁLLÍTÓINK SEMMILYEN KIFEJEZETT, HALLGATÓLAGOS VAGY TÖRVÉNYES SZAVATOSSÁGOT NEM VÁLLALUNK.',
  ],
  [
    'b. KÜLÖNÖSEN NEM VÁLLALUNK HALLGATÓLAGOS SZAVATOSSÁGOT A FORGALOMKÉPESSÉGÉRT, A KIELÉGÍTŐ MINŐSÉGÉRT, AZ ADOTT CÉLRA VALÓ ALKALMASSÁGÉRT, A JOGCÍMÉRT ÉS A JOGSÉRTÉS HIÁNYÁÉRT.',
  ],
  [
    'c. NEM ÍGÉRJÜK, HOGY A SZOFTVER MINDIG ELÉRHETŐ VAGY HIBAMENTES LESZ, HOGY MINDEN HIBÁT KIJAVÍTUNK, VAGY HOGY A TARTALOM SOHA NEM VESZHET EL ÉS NEM SÉRÜLHET MEG.',
  ],
  [
    'd. SEM A MI, SEM ALKALMAZOTTAINK VAGY KERESKEDŐINK SZÓBELI VAGY ÍRÁSBELI KÖZLÉSE NEM KELETKEZTET JÓTÁLLÁST, HACSAK EZT ÍRÁSBAN KIFEJEZETTEN MEG NEM ERŐSÍTJÜK.',
  ],
  ['e. E kizárások nem érintik Eszköze korlátozott jótállását és az Önt vevőként megillető törvényes szavatosságot.'],
  ['20. FELELŐSSÉGÜNK KORLÁTAI'],
  [
    'a. MI ÉS BESZÁLLÍTÓINK NEM FELELÜNK KÖZVETETT, JÁRULÉKOS, KÜLÖNLEGES VAGY KÖVETKEZMÉNYI KÁRÉRT, BÜNTETŐ KÁRTÉRÍTÉSÉRT, ELMARADT HASZONÉRT VAGY ÜZLETÉRT, ELVESZETT VAGY SÉRÜLT TARTALOMÉRT, SEM A TARTALOM HELYREÁLLÍTÁSÁNAK VAGY A SZOFTVER PÓTLÁSÁNAK KÖLTSÉGÉÉRT.',
  ],
  [
    'b. MINDEN MÁS ESETBEN MI ÉS BESZÁLLÍTÓINK E SZERZŐDÉS ALAPJÁN ÖSSZESEN LEGFELJEBB ANNAK AZ ESZKÖZNEK AZ ÖN ÁLTAL FIZETETT VÉTELÁRÁVAL TARTOZUNK, AMELLYEL A SZOFTVERT HASZNÁLJA.',
  ],
  [
    'c. E KORLÁTOK AZ IGÉNY JOGALAPJÁTÓL FÜGGETLENÜL, GONDATLANSÁG ESETÉN IS ÉRVÉNYESEK, AKKOR IS, HA TUDTUNK A KÁR LEHETŐSÉGÉRŐL.',
  ],
  [
    'd. E szerződés nem korlátozza és nem zárja ki felelősségünket a gondatlanságunkból eredő halálért vagy személyi sérülésért, a csalásért, a szándékosan vagy súlyos gondatlansággal okozott kárért, sem más olyan esetben, amikor a jogszabály ezt nem engedi.',
  ],
  [
    '21. HARMADIK FELEK IGÉNYEI. Ha valaki azért támaszt velünk szemben igényt, mert Ön szerződésszegő módon használta a Szoftvert, vagy az Ön által tárolt vagy megosztott Tartalom miatt, megtéríti ebből eredő kárunkat és észszerű költségeinket. Fogyasztó esetén ez csak felróható szerződésszegésre vonatkozik. Az igényről haladéktalanul értesítjük, és megkérdezése nélkül nem kötünk egyezséget az Ön terhére.',
  ],
  [
    '22. A SZERZŐDÉS IDŐTARTAMA. A szerződés az elfogadásával lép hatályba, és a 23. pont szerinti megszüntetéséig tart. Bármikor megszüntetheti, ha törli a Szoftvert telefonjairól, táblagépeiről és számítógépeiről, és Eszközén sem használja tovább.',
  ],
  [
    '23. MIKOR MONDHATJUK FEL. Hozzáférését felfüggeszthetjük, vagy a szerződést felmondhatjuk, ha azt súlyosan vagy ismételten megszegi, vagy ha jogszabály kötelez rá. Ha nincs sürgős ok, például mások veszélyeztetése, előbb közöljük a kifogást, és észszerű időt adunk az orvoslására.',
  ],
  [
    '24. A MEGSZŰNÉS KÖVETKEZMÉNYEI. A szerződéssel együtt megszűnik a Szoftver használatára szóló engedélye, és annak minden példányát törölnie kell. Fiókját észszerű idő elteltével törölhetjük. Ez nem érinti az Eszközén lévő Tartalmat; kérjük, másolja le, mielőtt felhagy az Eszköz használatával.',
  ],
  [
    '25. AZ ESZKÖZ TOVÁBBADÁSA. Ha Eszközét eladja vagy elajándékozza, a rajta futó szoftvert vele együtt átadhatja, feltéve, hogy törli Tartalmát, eltávolítja az Eszközt a fiókjából, nem tart meg másolatot, és az új tulajdonos elfogadja e szerződést. Fiókja és az alkalmazásra szóló licence nem ruházható át.',
  ],
  [
    '26. EXPORT. Több ország joga korlátozza, hová küldhető a Szoftver, és ki használhatja. Vállalja e jogszabályok betartását, és megerősíti, hogy nem él olyan országban, és nem szerepel olyan személyek listáján, ahová, illetve akiknek a Szoftver nem szállítható.',
  ],
  [
    '27. KÖZINTÉZMÉNYEK. A Szoftver teljes egészében magánforrásból fejlesztett kereskedelmi szoftver. A közintézmények csak azokkal a jogokkal kapják meg, amelyeket e szerződés minden más felhasználónak biztosít.',
  ],
  [
    '28. VESZÉLYES FELHASZNÁLÁS. A Szoftver nem olyan helyzetekre készült, amelyekben egy hiba halált, sérülést, súlyos vagyoni vagy környezeti kárt okozhat, mint az orvosi berendezések, a járművek vagy repülőgépek vezérlése vagy az atomerőművek. Ilyen helyen ne használja.',
  ],
  [
    '29. KORAI VERZIÓK. Teszt-, előzetes vagy bétaverzióként megjelölt funkciókat is kínálhatunk. Ezek hibásan működhetnek, megváltozhatnak vagy megszűnhetnek. Ne használja őket olyan Tartalommal, amelyről nincs másik másolata.',
  ],
  [
    '30. ALKALMAZÁS-ÁRUHÁZAK. Ha az alkalmazást áruházból töltötte le, e szerződés Ön és köztünk jön létre, nem az áruház üzemeltetőjével. Az üzemeltető nem felel az alkalmazásért, és nem köteles karbantartani vagy támogatni. Az áruház szabályait is be kell tartania. Az üzemeltető hivatkozhat e pontra, és érvényesítheti Önnel szemben.',
  ],
  [
    '31. SZERZŐI JOG. Kérjük, tartsa tiszteletben mások műveit. Ha úgy véli, hogy valaki online szolgáltatásainkkal megsérti szerzői jogát, küldjön bejelentést, amely megnevezi a művet és a megosztás helyét, tartalmazza elérhetőségét, és megerősíti adatai helyességét. A megosztott anyag elérését megszüntethetjük, az ismételt jogsértők fiókját pedig lezárhatjuk.',
  ],
  [
    '32. GYERMEKEK. Gyermekek csak szülő vagy gyám engedélyével és felügyeletével használhatják a Szoftvert, aki felel azért, amit vele tesznek. Tudatosan nem hozunk létre fiókot olyan gyermeknek, aki még nem érte el az adatai kezeléséhez való hozzájárulás törvényes korhatárát.',
  ],
  [
    '33. A SZERZŐDÉS MÓDOSÍTÁSA. A szerződést a Szoftver vagy a jog változásakor módosíthatjuk. Az Ön számára lényeges változásról hatálybalépése előtt az alkalmazásban vagy e-mailben értesítjük, és kérjük az új változat elfogadását. Ha nem fogadja el, a 22. pont szerint felhagyhat a használattal. A módosításnak nincs visszaható hatálya.',
  ],
  [
    '34. KAPCSOLATTARTÁS. Értesítéseinket az alkalmazásban vagy fiókja e-mail-címére küldhetjük. Minket az alkalmazás súgóoldalán vagy postán, az Eszköz csomagolásán megadott címen érhet el.',
  ],
  [
    '35. A SZERZŐDÉS ÁTRUHÁZÁSA. A szerződést átruházhatjuk a Szoftvert átvevő másik társaságra, ha ez nem csorbítja az Ön jogait. Ön csak a 25. pont szerint ruházhatja át.',
  ],
  [
    '36. IRÁNYADÓ JOG. A szerződésre az Eszközén megnevezett társaság székhelye szerinti ország joga irányadó, a kollíziós szabályok kivételével. Az ENSZ áruk nemzetközi adásvételi szerződéseiről szóló egyezménye nem alkalmazandó. Fogyasztóként a lakóhelye szerinti ország kógens szabályainak védelmét is megtartja.',
  ],
  [
    '37. A VITÁK RENDEZÉSE. Ha gond merül fel, először hozzánk forduljon: ügyfélszolgálatunk a legtöbb problémát gyorsan megoldja. Ha írásbeli megkeresésétől számított 60 napon belül nem találunk közös megoldást, bármelyik fél bírósághoz fordulhat. Fogyasztóként a lakóhelye szerinti bíróságon indíthat pert, és mi is csak ott perelhetjük. Ez nem érinti a fogyasztóvédelmi vagy békéltető szervhez fordulást lehetővé tevő szabályokat.',
  ],
  [
    '38. RÉSZLEGES ÉRVÉNYTELENSÉG; JOGLEMONDÁS. Ha bíróság a szerződés egy részét érvénytelennek találja, a többi továbbra is alkalmazandó. Ha egy jogot nem érvényesítünk azonnal, azzal nem mondunk le róla.',
  ],
  [
    '39. FOGYASZTÓI JOGOK. A 19. és 20. pont csak a jogszabályok által megengedett mértékben alkalmazandó. Sok ország olyan jogokat ad a fogyasztóknak, amelyeket szerződés nem korlátozhat és nem zárhat ki; e szerződés sem teszi. Fogyasztóként megtartja a lakóhelye joga szerinti összes jogát.',
  ],
  [
    '40. A TELJES MEGÁLLAPODÁS. E szerződés a használati szabályzattal együtt a köztünk a Szoftverről létrejött teljes megállapodás, és minden korábbi helyébe lép. Ha lefordították, az a nyelvi változat irányadó, amelyet Ön elfogadott, hacsak lakóhelyének joga másként nem rendelkezik.',
  ],
];
